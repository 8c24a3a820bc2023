import { shortened } from '#kv_ui/shortened.ts';
import type { NearbyRoute } from './models.ts';
import styles from './RouteNeeds.module.css';

/** Shows what the trucks on a route need, or those on all routes together. Shows "--" until the data is loaded. */
export function RouteNeeds({ of: route }: { of: Partial<NearbyRoute> | undefined }) {
  const figures = [
    ['预计公里数', route?.estimateDistance],
    ['预计加油量', route?.estimateOil],
    ['承运车辆', route?.truckCnt],
    ['预计加气量', route?.estimateLng],
  ] as const;
  return (
    <div className={styles.needs}>
      {figures.map(([label, value]) => (
        <p key={label}>
          {label}
          <span>{route ? shortened(value, 40) : '--'}</span>
        </p>
      ))}
    </div>
  );
}
