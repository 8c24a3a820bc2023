import icon from '#assets/images/mine/icon_hx_blue.webp';
import { DockingButton } from '#kv_component_library/views/DockingButton.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './WriteOffFloatingButton.module.css';

/** The way to writing off an order, over the main page. */
export function WriteOffFloatingButton({ onTap }: { onTap: () => void }) {
  return (
    <DockingButton label="核销" className={styles.button} rest={rest} isLoose onTap={onTap}>
      <LocalImage src={icon} width={108} height={108} />
    </DockingButton>
  );
}

/** Pushed over an edge it comes back; elsewhere it stays at its height. */
function rest(top: number, lowest: number): string | undefined {
  if (top > lowest) return undefined;
  return top < 0 ? 'calc(88 * var(--h))' : `${top}px`;
}
