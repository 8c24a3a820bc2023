import { textStyle } from '#kv_ui/textStyle.ts';
import { SiteMarker } from './SiteMarker.tsx';
import styles from './SiteMarkerLabel.module.css';

interface PeripheralSiteMarkerLabelProps {
  skuName?: string | null;
  /** With currency and unit. */
  price: string;
  name?: string | null;
  bargain?: string | null;
}

/** A nearby site on the home page's map. */
export const PeripheralSiteMarkerLabel = (props: PeripheralSiteMarkerLabelProps) => (
  <SiteMarker name={props.name}>
    <div className={styles.peripheral}>
      <p className={styles.offer}>
        <span className={styles.sku} style={textStyle('secondary28Semibold')}>
          {props.skuName}
        </span>
        <span style={textStyle('body32Semibold')}>{props.price}</span>
      </p>
      {props.bargain && (
        <p className={styles.bargain} style={textStyle('orange22')}>
          {props.bargain}
        </p>
      )}
    </div>
  </SiteMarker>
);
