import { compareStructural } from 'mobx';
import { useEffect, useRef, useState } from 'react';
import arrow from '#assets/images/mine/mine_arrow_right.webp';
import { draftRestoredText, FormDraft } from '#common/FormDraft.ts';
import { PictureKind } from '#common/pictures/PictureKind.ts';
import { PictureUploadTile } from '#common/pictures/PictureUploadTile.tsx';
import { addedBefore } from '#common/request/addedBefore.ts';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { showResult } from '#common/request/okOrShowError.ts';
import { noResponseCode } from '#common/request/request.ts';
import { withoutErrorToast } from '#common/request/withoutErrorToast.ts';
import { dateTimeText, parseDateTime } from '#kv_component_library/dateTime.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { SubmitForm } from '#kv_component_library/fields/SubmitForm.tsx';
import { TextRow, type TextRowProps } from '#kv_component_library/fields/TextRow.tsx';
import { invalidateQueries } from '#kv_component_library/navigation/invalidation.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { showDateTimePickerSheet } from '#kv_component_library/pickers/showDatePickerSheet.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { FormRow } from '#kv_ui/FormRow.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { addOilPurchaseRecord, checkPurchaseAdded, fetchDieselId } from './api.ts';
import { NewPurchase } from './models.ts';
import { isInPurchaseRange, purchaseMaximumRule, purchaseRange } from './purchaseNumbers.ts';
import styles from './showPurchaseForm.module.css';

/** Lets the user enter a purchase of diesel. */
export async function showPurchaseForm(opener: Route): Promise<void> {
  const draft = new FormDraft('purchase', NewPurchase);
  await showBottomSheetDialog(opener, <PurchaseForm draft={draft} />, { title: '添加入库记录', height: 983 });
  // If the login has expired, the sheet closes together with the page, and the draft must be kept.
  if (!opener.isDisposed) await draft.discard();
}

function PurchaseForm({ draft }: { draft: FormDraft<NewPurchase> }) {
  const route = useRoute();
  const [restored] = useState(() => draft.read());
  useEffect(() => {
    if (restored && Object.values(restored).some(Boolean)) showToast(draftRestoredText);
  }, [restored]);
  const [purchase, setPurchase] = useState(restored ?? NewPurchase.read({}));
  const entered = useRef(purchase);
  entered.current = purchase;
  /** The previous purchase, if nobody could confirm that it was added. */
  const unconfirmed = useRef<NewPurchase>(undefined);
  const [diesel] = useState(() => withoutErrorToast(fetchDieselId));
  const [isUploading, setUploading] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const { purchaseNum, purchaseAmount, purchaseTime } = purchase;
  const enter = (change: Partial<NewPurchase>) => {
    entered.current = { ...entered.current, ...change };
    setPurchase(entered.current);
    void draft.save(entered.current);
  };
  const isReady = purchaseNum && purchaseAmount && purchaseTime && !isUploading && !isSaving;

  const chooseTime = async () => {
    const time = await showDateTimePickerSheet(route, { value: parseDateTime(purchaseTime) ?? undefined });
    if (time) enter({ purchaseTime: dateTimeText(time) });
  };

  /**
   * Adds the purchase. If an earlier attempt may have succeeded, checks that first: purchases can't be
   * deleted, so a corrected one would be added in addition.
   */
  const add = async () => {
    const previous = unconfirmed.current;
    const isCorrection = previous && !compareStructural(previous, purchase);
    const previousOutcome = isCorrection ? await checkPurchaseAdded(previous)() : 'notApplied';
    if (previousOutcome === 'applied') {
      invalidateQueries('stock');
      // Purchases can't be edited in the app.
      return {
        ...addedBefore,
        message: '上次提交的入库记录已添加，本次修改未保存。如需更正，请联系客服',
      };
    }
    if (previousOutcome === 'unknown') {
      return { ...addedBefore, code: noResponseCode, message: '暂时无法确认上次是否已添加，请稍后重试' };
    }
    const response = await addOilPurchaseRecord(purchase, diesel);
    if (response?.code === noResponseCode) unconfirmed.current = purchase;
    return response;
  };

  const submit = async () => {
    if (!isReady) return;
    if (!isInPurchaseRange(purchaseNum)) return showToast(purchaseRange('入库量'));
    if (!isInPurchaseRange(purchaseAmount)) return showToast(purchaseRange('采购金额'));
    setSaving(true);
    const response = await runWithLoading(() => draft.whileSending(add));
    setSaving(false);
    const words = { itemName: '入库记录', done: '添加成功', failed: '添加失败' };
    const isDone = showResult(response, { ...words, look: 'square' });
    if (isDone || response?.code === addedBefore.code) route.close();
  };

  return (
    <SubmitForm onSubmit={submit}>
      {/* Locked while saving. If the user went back and corrected the purchase, it would be added a second time. */}
      <div className={styles.rows} inert={isSaving}>
        <FormRow look="sheet" label="商品名称">
          柴油
        </FormRow>
        <NumberRow
          label="入库量"
          trailing="L"
          value={purchaseNum}
          onChange={(purchaseNum) => enter({ purchaseNum })}
        />
        <NumberRow
          label="采购金额"
          trailing="元"
          value={purchaseAmount}
          onChange={(purchaseAmount) => enter({ purchaseAmount })}
        />
        <FormRow look="sheet" label="购油时间">
          <button
            type="button"
            className={styles.time}
            aria-label={`购油时间 ${purchaseTime}`}
            onClick={chooseTime}
          >
            {purchaseTime || <span style={textStyle('hint30')}>请选择时间</span>}
            <LocalImage src={arrow} width={48} height={48} />
          </button>
        </FormRow>
        <FormRow look="sheet" label="购油凭证">
          <div className={styles.voucher}>
            <PictureUploadTile
              label="购油凭证"
              kind={PictureKind.other}
              picture={fileDownloadUrl(purchase.purchasePicture)}
              restoreKey={`voucher/${draft.key}`}
              canReplace
              onUploading={setUploading}
              onUploaded={(purchasePicture) => enter({ purchasePicture })}
              onDelete={() => enter({ purchasePicture: '' })}
            />
          </div>
          <span style={textStyle('hint26')}>（非必传）</span>
        </FormRow>
      </div>
      <BottomBar>
        <RoundedTextButton
          label="确认添加"
          fill="primary"
          radius={10}
          textStyle="white36Semibold"
          onTap={isReady ? submit : undefined}
        />
      </BottomBar>
    </SubmitForm>
  );
}

const NumberRow = (props: TextRowProps) => (
  <TextRow
    look="sheet"
    {...props}
    hint={`请输入本次${props.label}`}
    inputMode="decimal"
    rule={purchaseMaximumRule(props.label)}
  />
);
