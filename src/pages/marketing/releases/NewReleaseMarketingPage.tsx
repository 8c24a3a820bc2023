import { observer } from 'mobx-react-lite';
import { useId, useRef, useState } from 'react';
import blueArrow from '#assets/images/home/arrow_right_blue_icon.webp';
import calendar from '#assets/images/home/home_release_datetime_icon.webp';
import plane from '#assets/images/home/publish_icon.webp';
import picture from '#assets/images/home/release_bg.webp';
import arrow from '#assets/images/mine/mine_arrow_right.webp';
import backIcon from '#assets/images/other/ic_back.webp';
import { allDecimals } from '#common/format/amounts.ts';
import { CountdownTimer } from '#kv_component_library/countdown/CountdownTimer.tsx';
import { formatCountdown } from '#kv_component_library/countdown/formatCountdown.ts';
import { CountedTextArea } from '#kv_component_library/fields/CountedTextArea.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { TipBubble } from '#kv_component_library/popups/TipBubble.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TickRow } from '#kv_ui/TickRow.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { openCooperationApplySheet } from '#pages/home/cooperation/openCooperationApplySheet.tsx';
import { maxContent } from './api.ts';
import { NewReleaseMarketingController } from './NewReleaseMarketingController.ts';
import styles from './NewReleaseMarketingPage.module.css';
import { kilometres, periodText } from './releaseTexts.ts';

function NewReleaseMarketingPage() {
  const { fault, publish } = useController(NewReleaseMarketingController);
  const [isScrolled, setScrolled] = useState(false);
  const head = useRef<HTMLDivElement>(null);
  useLightStatusBar(!isScrolled);
  return (
    <>
      <div ref={head} className={styles.head}>
        {isScrolled ? (
          <PageHeader title="营销" showShadow />
        ) : (
          <PageHeader
            title="营销"
            titleStyle="white36Semibold"
            background="transparent"
            backIcon={backIcon}
            backIconSize={48}
          />
        )}
      </div>
      <div
        className={styles.body}
        onScroll={({ currentTarget: { scrollTop } }) =>
          setScrolled(scrollTop >= (head.current?.clientHeight ?? 0))
        }
      >
        <div className={styles.preview} style={{ backgroundImage: `url("${picture}")` }}>
          <span>样式预览</span>
        </div>
        <ReleaseCard />
        <PromotionCard />
      </div>
      <BottomBar isRaised>
        <RoundedTextButton label="发布并推广" isDimmed={fault !== ''} onTap={publish}>
          <LocalImage src={plane} width={40} height={40} className={styles.plane} />
          发布并推广
        </RoundedTextButton>
      </BottomBar>
    </>
  );
}

const ReleaseCard = observer(function ReleaseCard() {
  const { content, enter, countdown, period, choosePeriod, resetPeriod, openRecords } = useController(
    NewReleaseMarketingController,
  );
  const label = useId();
  return (
    <section className={styles.release}>
      <header>
        <h2 style={textStyle('ink32Semibold')}>发布营销</h2>
        <button type="button" className={styles.records} onClick={openRecords}>
          查看营销记录
          <LocalImage src={blueArrow} width={32} height={32} />
        </button>
      </header>
      <h3>营销内容</h3>
      <CountedTextArea
        label="营销内容"
        hint="请输入营销内容，如满3000送毛巾纸巾"
        maxLength={maxContent}
        divider={null}
        value={content}
        onChange={enter}
      />
      <h3 id={label}>营销期限</h3>
      <button
        type="button"
        id={`${label}-button`}
        aria-labelledby={`${label} ${label}-button`}
        className={styles.period}
        onClick={choosePeriod}
      >
        {period ? (
          // A new key restarts the countdown if the user selects the same number of days again.
          <CountdownTimer key={period.chosenAt.getTime()} seconds={period.seconds} onEnd={resetPeriod}>
            {periodText}
          </CountdownTimer>
        ) : (
          <span style={textStyle('hint30')}>请选择营销期限</span>
        )}
        <LocalImage src={calendar} width={40} height={40} />
      </button>
      <RetryLine of={[countdown]} />
    </section>
  );
});

const PromotionCard = observer(function PromotionCard() {
  const { route, config, isPromoted, promote } = useController(NewReleaseMarketingController);
  return (
    <section>
      <h2 style={textStyle('ink32Semibold')}>站点推广</h2>
      <div className={styles.row} role="radiogroup" aria-label="周边线路推广">
        周边线路推广
        <TipBubble label="周边线路推广" width={420}>
          给站点所选范围内所有线路上
          <br />
          运输的车辆进行推广
        </TipBubble>
        <span className={styles.gap} />
        {[true, false].map((choice) => (
          <TickRow
            key={String(choice)}
            type="radio"
            name="promotion"
            look="circular"
            checked={choice === isPromoted}
            readOnly
            // The tap itself doesn't select the option, because the site may have no seat.
            onClick={(event) => {
              event.preventDefault();
              setTimeout(() => promote(choice));
            }}
          >
            {choice ? '是' : '否'}
          </TickRow>
        ))}
      </div>
      {/* Without a promotion, the space of one row stays empty. */}
      {isPromoted ? <PromotionRows /> : <div className={`${styles.row} ${styles.last}`} />}
      {config.data && !config.data.exitSiteCooperative && (
        <button type="button" className={styles.invitation} onClick={() => openCooperationApplySheet(route)}>
          申请成为平台线路合作站点，推广费用全免！
          <LocalImage src={blueArrow} width={32} height={32} />
        </button>
      )}
    </section>
  );
});

const PromotionRows = observer(function PromotionRows() {
  const { radius, chooseRadius, config, trucks, seat, reloadSeatSoon } = useController(
    NewReleaseMarketingController,
  );
  return (
    <>
      <button type="button" className={styles.row} onClick={chooseRadius}>
        推广范围
        <small>（当前车辆数{trucks.data ? String(trucks.data.vehicleCount ?? 0) : '--'}）</small>
        <span className={styles.gap} />
        {kilometres(radius)}
        <LocalImage src={arrow} width={48} height={48} />
      </button>
      <RetryLine of={[config, trucks]} />
      <div className={`${styles.row} ${styles.last}`}>
        剩余席位{seat ? allDecimals((seat.promoteSeat ?? 0) - (seat.usedSeat ?? 0)) : '--'}
        <small style={textStyle('coral24')}>
          推广周期剩余：
          <CountdownTimer seconds={seat?.remainingTime ?? 0} onEnd={reloadSeatSoon}>
            {(seconds) => (seconds > 0 ? formatCountdown(seconds) : '--')}
          </CountdownTimer>
        </small>
        <span className={styles.gap} />
        <span style={textStyle('orange28')}>免费/席</span>
      </div>
    </>
  );
});

export default page(NewReleaseMarketingPage, [NewReleaseMarketingController], 'offer');
