import icon from '#assets/images/order/ic_can_pre_pay.webp';
import { DockingButton } from '#kv_component_library/views/DockingButton.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './FloatingEntryButton.module.css';

/** Floating button above the list of orders. Opens the waybills that can be paid in advance. */
export function FloatingEntryButton({ onTap }: { onTap: () => void }) {
  return (
    <DockingButton label="可预支运单" className={styles.button} rest={(top) => `${top}px`} onTap={onTap}>
      <LocalImage src={icon} width={142} height={124} />
    </DockingButton>
  );
}
