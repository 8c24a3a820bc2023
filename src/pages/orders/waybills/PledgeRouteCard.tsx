/*
 * Draws a route as a card whose head shows or hides its trucks; a tap on a truck opens the sheet
 * with its waybills. The card doesn't store whether it is open: it gets `isOpen` and reports taps
 * through `onToggle`, which lets the page keep a single card open. Route, truck and waybills are
 * nested in one response, so opening a card or a sheet loads nothing.
 */
import { useEffect, useRef } from 'react';
import arrow from '#assets/images/mine/mine_arrow_right.webp';
import { allDecimals, twoDecimals } from '#common/format/amounts.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { DownIcon } from '#kv_ui/DownIcon.tsx';
import { ListCard } from '#kv_ui/ListCard.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { PledgeRoute, PledgeTruck } from './models.ts';
import styles from './PledgeRouteCard.module.css';
import { showPledgeWaybillSheet } from './showPledgeWaybillSheet.tsx';

interface PledgeRouteCardProps {
  route: PledgeRoute;
  /** Whether the trucks are shown. */
  isOpen: boolean;
  /**
   * Called for a tap on the head in either state; the parent decides what follows.
   */
  onToggle: () => void;
}

export function PledgeRouteCard({ route, isOpen, onToggle }: PledgeRouteCardProps) {
  const card = useRef<HTMLElement>(null);
  // An opened card may reach beyond the visible area. The effect runs once the trucks are in the
  // DOM, so their height counts when scrolling, and `nearest` moves nothing if the card is already
  // in full view. Closing doesn't scroll, and neither do other renders, because the effect depends
  // on `isOpen` alone.
  useEffect(() => {
    if (isOpen) card.current?.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
  }, [isOpen]);

  // Missing counts are shown as 0. A distance of null or 60 gives "50km+", while exactly 50 is
  // still shown as a number. An open card without trucks gets no empty block, only the turned
  // arrow.
  return (
    <ListCard ref={card} className={styles.card}>
      <button type="button" className={styles.head} aria-expanded={isOpen} onClick={onToggle}>
        <span className={styles.name} style={textStyle('ink30Semibold')}>
          {shortened(route.routeName)}
        </span>
        <span className={styles.distance}>距站点{distanceText(route.distance)}</span>
        <span className={styles.arrow}>
          <DownIcon isUp={isOpen} />
        </span>
      </button>
      <p className={styles.shipper}>
        {shortened(route.shipperName)} {route.shipperPhone}
      </p>
      <div className={styles.figures}>
        <p>预估运量: {allDecimals(route.estimationVolume)}</p>
        <p>预估运费: ￥{twoDecimals(route.estimateWaybillFee)}</p>
        <p>需求车辆: {route.truckNeed ?? 0}</p>
        <p>可预支运单: {route.pledgeWaybillCount ?? 0}</p>
        <p>可预支运费: ¥{twoDecimals(route.pledgeBalance)}</p>
        <p>承运车辆: {route.carrierTruckCount ?? 0}</p>
      </div>
      {isOpen && route.truckList.length > 0 && (
        <div className={styles.trucks}>
          {route.truckList.map((truck) => (
            <TruckRow key={truck.truckNumber} truck={truck} />
          ))}
        </div>
      )}
    </ListCard>
  );
}

function TruckRow({ truck }: { truck: PledgeTruck }) {
  // This is the route of the navigation, needed to open the sheet, not a transport route like
  // `route` in the card above.
  const route = useRoute();
  return (
    <button type="button" className={styles.truck} onClick={() => showPledgeWaybillSheet(route, truck)}>
      <span style={textStyle('ink28Medium')}>{truck.truckNumber}</span>
      <span className={styles.waybills}>
        可预支运单：{truck.pledgeWaybillCount ?? 0}
        <LocalImage src={arrow} width={32} height={32} />
      </span>
      <span>预估运费: ¥{twoDecimals(truck.estimateWaybillFee)}</span>
      <span>可预支运费: ¥{twoDecimals(truck.pledgeBalance)}</span>
    </button>
  );
}

/** Beyond 50 km, the service doesn't always know the distance. */
const distanceText = (distance: number | null) =>
  distance === null || distance > 50 ? '50km+' : `${allDecimals(distance)}km`;
