import type { ReactNode } from 'react';
import ground from '#assets/images/mine/storage_records_bg.webp';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import styles from './Inventory.module.css';

/** A page with a picture behind its header. */
export function InventoryFrame({ children }: { children: ReactNode }) {
  useLightStatusBar();
  return (
    <div className={styles.page} style={{ backgroundImage: `url("${ground}")` }}>
      {children}
    </div>
  );
}
