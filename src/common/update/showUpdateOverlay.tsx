import type { ReactNode } from 'react';
import skyPicture from '#assets/images/home/upgradeViewImg.webp';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { overlays } from '#kv_component_library/overlays/overlays.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './showUpdateOverlay.module.css';

/** Shows a dialog above all pages and dialogs. The back key doesn't close it. Returns a function that closes it. */
export function showUpdateOverlay(label: string, content: ReactNode): () => void {
  const remove = overlays.insert({
    view: (
      <div className={styles.veil}>
        <div role="dialog" aria-modal="true" aria-label={label} className={styles.box}>
          <LocalImage src={skyPicture} width={606} height={256} fit="cover" />
          {content}
        </div>
      </div>
    ),
  });
  const release = appNavigator.interceptBack(() => {});
  return () => {
    release();
    remove();
  };
}
