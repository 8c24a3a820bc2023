import { observer } from 'mobx-react-lite';
import dial from '#assets/images/home/header_circle.webp';
import lowDial from '#assets/images/home/header_circle_small.svg';
import { allDecimals } from '#common/format/amounts.ts';
import { currentAccount, nameOf } from '#common/session/accounts.ts';
import { userName } from '#common/session/userName.ts';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { moneyText } from '#kv_ui/moneyText.ts';
import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import { openStoreRatingSheet } from '#pages/orders/reviews/openStoreRatingSheet.tsx';
import { siteScore } from '#pages/site/models.ts';
import { HomeController } from './HomeController.ts';
import styles from './HomeTodaySummary.module.css';

/** The header of the home page, with the site's rating and today's income. */
export const HomeTodaySummary = observer(function HomeTodaySummary({ isFolded }: { isFolded: boolean }) {
  const route = useRoute();
  const { data: today } = useController(HomeController).todayCounts;
  const score = siteScore();
  const income = today ? (today.sumSiteConfirmPrice ?? 0) : Number.NaN;
  return (
    <header className={`${styles.header} ${isFolded ? styles.isFolded : ''}`}>
      <div className={styles.content}>
        <div className={styles.row}>
          <button type="button" className={styles.score} onClick={() => openStoreRatingSheet(route)}>
            <img src={isFolded ? lowDial : dial} alt="" draggable={false} />
            <span>店铺分</span>
            <span style={textStyle('aqua48Roboto')}>{score}</span>
          </button>
          <div className={styles.texts}>
            <h1 style={textStyle('white32Medium')}>
              欢迎您，{shortened(nameOf(currentAccount()) || userName.read(), 40)}
            </h1>
            <dl className={styles.figures} aria-label="今日经营">
              <div>
                <dt>今日收入(元)</dt>
                <dd style={textStyle('white44Roboto')}>{income === 0 ? '0' : moneyText(income)}</dd>
              </div>
              <div>
                <dt>订单数(单)</dt>
                <dd style={textStyle('white44Roboto')}>{today ? allDecimals(today.orderCount) : '--'}</dd>
              </div>
            </dl>
          </div>
        </div>
      </div>
    </header>
  );
});
