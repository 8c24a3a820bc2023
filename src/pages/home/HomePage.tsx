import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import releaseIcon from '#assets/images/home/release_market_button.webp';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { queriesOf } from '#kv_component_library/state/Query.ts';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { HomeController } from './HomeController.ts';
import styles from './HomePage.module.css';
import { HomeRankingList } from './HomeRankingList.tsx';
import { HomeSkuPriceCards } from './HomeSkuPriceCards.tsx';
import { HomeTodaySummary } from './HomeTodaySummary.tsx';
import { MapResourcePanel } from './MapResourcePanel.tsx';
import { HomeNoticeTicker } from './notices/HomeNoticeTicker.tsx';
import { noticeLine } from './notices/noticeLine.tsx';

/** The first tab: an overview of the site with today's income, a map of the surroundings, prices and a ranking. */
export const HomePage = observer(function HomePage() {
  const route = useRoute();
  const home = useController(HomeController);
  const [isFolded, setFolded] = useState(false);
  const hasNotices = home.latestNotices.list.some(noticeLine);
  useLightStatusBar();
  return (
    <div className={`${styles.page} ${hasNotices ? styles.withTicker : ''}`}>
      <div
        className={styles.scroller}
        onScroll={({ currentTarget }) => {
          const unit = Number.parseFloat(getComputedStyle(currentTarget).getPropertyValue('--h'));
          setFolded(currentTarget.scrollTop > 120 * unit);
        }}
      >
        <HomeTodaySummary isFolded={isFolded} />
        <MapResourcePanel />
        <RetryLine of={queriesOf(home)} />
        <HomeSkuPriceCards />
        <HomeRankingList />
      </div>
      <button
        type="button"
        aria-label="发布营销"
        className={styles.release}
        onClick={() => route.push('/newReleaseMarketingView')}
      >
        <LocalImage src={releaseIcon} width={120} height={120} />
      </button>
      {hasNotices && <HomeNoticeTicker />}
    </div>
  );
});
