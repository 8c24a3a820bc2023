import customerIcon from '#assets/images/main/customer_icon.webp';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { confirmCallHotline } from './confirmCallHotline.ts';
import styles from './HotlineButton.module.css';

/** A floating button at the right edge of a page. `bottom` is its distance from the lower edge in design units. */
export function HotlineButton({ bottom }: { bottom: number }) {
  const route = useRoute();
  return (
    <button
      type="button"
      className={styles.button}
      style={{ bottom: `calc(${bottom} * var(--h) + var(--bottom))` }}
      aria-label="联系客服"
      onClick={() => confirmCallHotline(route)}
    >
      <LocalImage src={customerIcon} width={108} height={108} />
    </button>
  );
}
