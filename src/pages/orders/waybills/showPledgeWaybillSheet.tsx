/*
 * Opens a bottom sheet that lists the waybills of one truck, each with its carrier, its freight
 * and a button for calling. Everything shown comes from the truck passed in, so the sheet is as
 * recent as the response that the truck is from. A tap on the button ends in `call`, which either
 * dials or says that there is no number.
 */
import phoneIcon from '#assets/images/other/tel_phone_icon.webp';
import { twoDecimals } from '#common/format/amounts.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { dial } from '#native/dial.ts';
import type { PledgeTruck, PledgeWaybill } from './models.ts';
import styles from './showPledgeWaybillSheet.module.css';

/** Shows the transports of a truck, with phone numbers. */
export function showPledgeWaybillSheet(opener: Opener, truck: PledgeTruck): void {
  void showBottomSheetDialog(opener, <PledgeWaybillSheet truck={truck} />, {
    title: '查看运单',
    height: 1200,
    dismissible: true,
    showClose: true,
  });
}

/**
 * The number in the head is the service's own count and not the length of the list below. The rows
 * hold no state, so the index is enough as their key.
 */
function PledgeWaybillSheet({ truck }: { truck: PledgeTruck }) {
  return (
    <>
      <p className={styles.truck}>
        <span style={textStyle('ink30Semibold')}>{truck.truckNumber}</span>
        可预支运单({truck.pledgeWaybillCount ?? 0})
      </p>
      <ul className={styles.waybills}>
        {truck.pledgeWaybillList.map((waybill, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: transports have no id.
          <WaybillRow key={index} waybill={waybill} />
        ))}
      </ul>
    </>
  );
}

/**
 * The icon is only a mask: its shape comes from the image, its colour from the background set in
 * the style sheet. The button is there even without a phone number, and `call` deals with that
 * case.
 */
const WaybillRow = ({ waybill }: { waybill: PledgeWaybill }) => (
  <li className={styles.waybill}>
    <div>
      <p style={textStyle('ink28Medium')}>
        车主: {waybill.carrierName} {waybill.carrierPhone}
      </p>
      <p>预估运费: ¥{twoDecimals(waybill.estimateWaybillFee)}</p>
      <p>可预支运费: ¥{twoDecimals(waybill.pledgeBalance)}</p>
    </div>
    <button type="button" aria-label="拨打电话" onClick={() => call(waybill.carrierPhone)}>
      <span style={{ WebkitMaskImage: `url("${phoneIcon}")` }} />
    </button>
  </li>
);

/**
 * An empty number counts as missing, like null, so the dialler isn't opened without one.
 */
function call(phone: string | null): void {
  if (phone) dial(phone);
  else showToast('暂无联系电话');
}
