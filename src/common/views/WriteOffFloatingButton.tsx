import icon from '#assets/images/mine/icon_hx_blue.webp';
import { DockingButton } from '#kv_component_library/views/DockingButton.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './WriteOffFloatingButton.module.css';

/** Floating button above the main page. Opens the page to write off an order. */
export function WriteOffFloatingButton({ onTap }: { onTap: () => void }) {
  return (
    <DockingButton label="核销" className={styles.button} rest={rest} isLoose onTap={onTap}>
      <LocalImage src={icon} width={108} height={108} />
    </DockingButton>
  );
}

/** If released beyond the upper or lower edge, the button moves back. Otherwise it stays at its height. */
function rest(top: number, lowest: number): string | undefined {
  if (top > lowest) return undefined;
  return top < 0 ? 'calc(88 * var(--h))' : `${top}px`;
}
