import { observer } from 'mobx-react-lite';
import { energyPrice } from '#common/format/energyPrice.ts';
import { RouteNeeds } from '#common/freightRoutes/RouteNeeds.tsx';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { CountedTextArea } from '#kv_component_library/fields/CountedTextArea.tsx';
import { symbols } from '#kv_component_library/fields/inputTypes.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { MapPopupBubble } from '#kv_component_library/popups/MapPopupBubble.tsx';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { RoutePickerRow } from '#pages/home/freightRoutes/openRoutePicker.tsx';
import { NearbyPricesCard } from '#pages/home/NearbyPricesCard.tsx';
import { maxContent } from '../releases/api.ts';
import styles from './openReleaseMarketingSheet.module.css';
import { type BargainDraft, ReleaseMarketingFormController } from './ReleaseMarketingFormController.ts';

/** Lets the user publish a special price for a route, or edit one. */
export function openReleaseMarketingSheet(opener: Opener, draft: BargainDraft): void {
  void showBottomSheetDialog(opener, <ReleaseMarketingFormSheet />, {
    title: draft.record ? '编辑营销' : '发布营销',
    height: 1260,
    arguments: draft,
    controllers: [ReleaseMarketingFormController],
  });
}

const ReleaseMarketingFormSheet = observer(function ReleaseMarketingFormSheet() {
  const { record, submit } = useController(ReleaseMarketingFormController);
  return (
    <>
      <div className={styles.form}>
        <RouteBlock />
        <GoodsBlock />
        <PeriodBlock />
        <ContentBlock />
      </div>
      <BottomBar>
        <RoundedTextButton label={record ? '确认' : '发布'} fill="primary" height={96} onTap={submit} />
      </BottomBar>
    </>
  );
});

const RouteBlock = observer(function RouteBlock() {
  const form = useController(ReleaseMarketingFormController);
  const { freight, area, pickRoute } = form;
  return (
    <section aria-label="线路">
      <RoutePickerRow freight={freight} onTap={pickRoute} />
      <div className={styles.figures}>
        <RouteNeeds of={freight.route ?? area.data} />
      </div>
      {!freight.route && <RetryLine of={[area]} />}
    </section>
  );
});

const GoodsBlock = observer(function GoodsBlock() {
  const form = useController(ReleaseMarketingFormController);
  const { record, goods, selectedGoods, enter, prices, priced, openRecords } = form;
  const options = goods.data ?? [];
  const labels = options.map(({ skuName }) => skuName ?? '');
  const selected = selectedGoods ? options.indexOf(selectedGoods) : -1;
  const around = prices.data?.siteAndSkuList[0];
  // Height for at most two rows and the gap between them. The user scrolls to see the others.
  const rows = [0, 60][around?.sites.length ?? 0] ?? 100;
  return (
    <section className={styles.block}>
      <header>
        <h3>专线特价</h3>
        {!record && (
          <button type="button" style={textStyle('primary28')} onClick={openRecords}>
            营销记录
          </button>
        )}
      </header>
      <div className={styles.boxes}>
        <p className={styles.box}>
          当前售价
          <strong>{priced ? energyPrice(priced.marketPrice, priced.categoryCode) : '--'}</strong>
        </p>
        <MapPopupBubble
          label="商品"
          options={labels}
          selected={selected}
          onSelect={(index) => enter({ skuId: options[index]?.skuId })}
          width={250}
          className={styles.box}
        >
          {labels[selected] ? (
            <span style={textStyle('ink26Roboto')}>{labels[selected]}</span>
          ) : (
            <span className={styles.hint}>商品</span>
          )}
        </MapPopupBubble>
      </div>
      <RetryLine of={[goods, prices]} />
      <div className={styles.around} style={{ height: `calc(${rows} * var(--f) + 40 * var(--h))` }}>
        <NearbyPricesCard
          averagePrice={around?.averagePrice}
          sites={around?.sites}
          categoryCode={priced?.categoryCode}
        />
      </div>
    </section>
  );
});

const PeriodBlock = observer(function PeriodBlock() {
  const { entries, pickStartTime, pickEndTime } = useController(ReleaseMarketingFormController);
  const { startTime, endTime } = entries;
  return (
    <section className={styles.block}>
      <h3>营销期限</h3>
      <div className={styles.boxes}>
        <button
          type="button"
          aria-label={`起始时间 ${startTime}`}
          className={styles.box}
          onClick={pickStartTime}
        >
          {startTime || <span className={styles.hint}>请选择起始时间</span>}
        </button>
        –
        <button type="button" aria-label={`截止时间 ${endTime}`} className={styles.box} onClick={pickEndTime}>
          {endTime || <span className={styles.hint}>请选择截止时间</span>}
        </button>
      </div>
    </section>
  );
});

const ContentBlock = observer(function ContentBlock() {
  const { record, entries, enter } = useController(ReleaseMarketingFormController);
  return (
    <section className={styles.block}>
      <h3>营销内容</h3>
      <CountedTextArea
        label="营销内容"
        hint="请输入营销内容"
        rule={symbols}
        // A new one is published as an announcement, which has a lower limit.
        maxLength={record ? 200 : maxContent}
        divider="/"
        value={entries.description}
        onChange={(description) => enter({ description })}
      />
    </section>
  );
});
