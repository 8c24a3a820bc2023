/*
 * Draws a freight route as a tappable card with its ends and distance, its address, a mark if it
 * is chosen, and optional figures. The card holds no state: the caller says whether it is chosen
 * or unfolded, and reacts to the callbacks. The head is exported, so that cards with other content
 * can start with the same one.
 */
import distanceIcon from '#assets/images/home/navi_icon.webp';
import placeIcon from '#assets/images/home/v2/route_location.webp';
import chosenMark from '#assets/images/home/v2/select_route.webp';
import type { NearbyRoute } from '#common/freightRoutes/models.ts';
import type { RouteFigure } from '#common/freightRoutes/routeFigures.ts';
import { DownIcon } from '#kv_ui/DownIcon.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { TapCard } from '#kv_ui/TapCard.tsx';
import styles from './RouteCard.module.css';

interface RouteCardProps {
  route: NearbyRoute;
  isChosen: boolean;
  onChoose: () => void;
  /** Whether the route can't be selected. `onChoose` then explains why. */
  isOff?: boolean;
  /** Without figures, the cards are smaller. */
  figures?: readonly RouteFigure[];
  /** Whether all figures are shown, or only the first two. */
  isUnfolded?: boolean;
  /**
   * Called by the fold button, which is there only with more than two figures. The caller has to
   * flip `isUnfolded` itself.
   */
  onToggle?: () => void;
}

export function RouteCard(props: RouteCardProps) {
  const { route, isChosen, isOff, onChoose, isUnfolded = false, onToggle } = props;
  // Depends on whether figures were passed, not on their number: an empty list still gives the
  // large card.
  const isSmall = !props.figures;
  // `isOff` changes only the look. Taps still reach `onChoose`.
  const looks = `${isSmall ? styles.small : ''} ${isChosen ? styles.chosen : ''} ${isOff ? styles.off : ''}`;
  const markSize = isSmall ? 24 : 48;
  const name = route.fromToArea ?? '';
  // The label is the key, so it has to be unique within a route. Of five figures, two go into the
  // first block and three into the folding one.
  const figures = (props.figures ?? []).map(({ label, value }) => (
    <p key={label}>
      {label}：{shortened(value, 40)}
    </p>
  ));
  // Folded figures stay in the DOM, so `inert` is needed to keep them from focus and screen
  // readers.
  return (
    <TapCard label={name} className={`${styles.card} ${looks}`} onTap={onChoose}>
      <RouteHead route={route} icon={distanceIcon} />
      <p className={styles.address}>
        <LocalImage src={placeIcon} width={24} height={24} />
        <span>{shortened(route.routeAddress)}</span>
      </p>
      {isChosen && (
        <LocalImage src={chosenMark} width={markSize} height={markSize} alt="已选" className={styles.mark} />
      )}
      {figures.length > 0 && <div className={`${styles.figures} ${styles.first}`}>{figures.slice(0, 2)}</div>}
      {figures.length > 2 && (
        <>
          <div className={`${styles.more} ${isUnfolded ? styles.unfolded : ''}`} inert={!isUnfolded}>
            <div className={styles.figures}>{figures.slice(2)}</div>
          </div>
          <button
            type="button"
            className={styles.fold}
            aria-label={isUnfolded ? '收起' : '展开'}
            aria-expanded={isUnfolded}
            onClick={onToggle}
          >
            <DownIcon isUp={isUnfolded} />
          </button>
        </>
      )}
    </TapCard>
  );
}

/** Start and end of the route, and its distance from the site. */
export const RouteHead = ({ route, icon }: { route: NearbyRoute; icon: string }) => (
  <header className={styles.head}>
    <h2>{shortened(route.fromToArea)}</h2>
    <LocalImage src={icon} width={24} height={24} />
    {/* One of the services sends the distance without its unit. */}
    <span>{route.distance?.replace(/\d$/, '$&km')}</span>
  </header>
);
