import customerIcon from '#assets/images/main/customer_icon.webp';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { confirmCallHotline } from './confirmCallHotline.ts';
import styles from './HotlineButton.module.css';

/** Floats over a page at its right edge, as many design units above the lower one. */
export const HotlineButton = ({ bottom }: { bottom: number }) => (
  <button
    type="button"
    className={styles.button}
    style={{ bottom: `calc(${bottom} * var(--h))` }}
    aria-label="联系客服"
    onClick={() => void confirmCallHotline()}
  >
    <LocalImage src={customerIcon} width={108} height={108} />
  </button>
);
