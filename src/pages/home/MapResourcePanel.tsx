import { observer } from 'mobx-react-lite';
import type { NearbyRoute } from '#common/freightRoutes/models.ts';
import { type RouteFigure, routeFigures } from '#common/freightRoutes/routeFigures.ts';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { DownIcon } from '#kv_ui/DownIcon.tsx';
import { FrostedPanel } from '#kv_ui/FrostedPanel.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { openRouteChoiceSheet } from './freightRoutes/openRouteChoiceSheet.tsx';
import { RouteButton } from './freightRoutes/RouteButton.tsx';
import { HomeController } from './HomeController.ts';
import { HomeSmallMapBlock } from './HomeSmallMapBlock.tsx';
import styles from './MapResourcePanel.module.css';

/** The selected freight route, and a map of the site with the figures of this route. */
export const MapResourcePanel = observer(function MapResourcePanel() {
  const route = useRoute();
  const { freight, mapOverlay } = useController(HomeController);
  return (
    <section>
      <div className={styles.band}>
        <RouteButton freight={freight} className={styles.route} onTap={() => openRouteChoiceSheet(route)} />
      </div>
      <div className={styles.map}>
        <HomeSmallMapBlock />
        <div ref={mapOverlay.cover} className={styles.resources}>
          {freight.route?.showFlag && <RouteResources route={freight.route} />}
        </div>
      </div>
    </section>
  );
});

const RouteResources = observer(function RouteResources({ route }: { route: NearbyRoute }) {
  const home = useController(HomeController);
  const isExpanded = home.resourcePanelExpanded;
  const figures = routeFigures(route);
  return (
    <>
      <FrostedPanel blur={12} className={`${styles.glass} ${isExpanded ? styles.expanded : ''}`}>
        <Figures of={figures.slice(0, 2)} />
        <hr />
        <Figures of={figures.slice(2, 4)} />
        <div className={styles.more} inert={!isExpanded}>
          <div>
            <Figures of={figures.slice(4, 6)} />
            <hr />
            <Figures of={figures.slice(6)} />
          </div>
        </div>
      </FrostedPanel>
      <button
        type="button"
        className={styles.fold}
        aria-label="线路资源"
        aria-expanded={isExpanded}
        onClick={home.toggleResourcePanel}
      >
        <DownIcon isUp={isExpanded} />
      </button>
    </>
  );
});

const Figures = ({ of }: { of: RouteFigure[] }) => (
  <div className={styles.figures}>
    {of.map(({ label, value }) => (
      <p key={label}>
        {label}：{shortened(value, 40)}
      </p>
    ))}
  </div>
);
