import { useState } from 'react';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './GoodsImageStrip.module.css';

/** The pictures of goods side by side, one in sight, as wide as the screen and as high. */
export function GoodsImageStrip({ urls }: { urls: readonly string[] }) {
  const [index, setIndex] = useState(0);
  return (
    <div className={styles.strip}>
      <div
        className={styles.pages}
        onScroll={({ currentTarget: pages }) => setIndex(Math.round(pages.scrollLeft / pages.clientWidth))}
      >
        {(urls.length ? urls : ['']).map((url, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the pictures stay as they are, and may be the same.
          <div key={place} className={styles.page}>
            <ProductImage src={url} alt={url && `商品图片${place + 1}`} />
          </div>
        ))}
      </div>
      {urls.length > 0 && (
        <p className={styles.position} style={textStyle('white32Regular')}>
          {index + 1}/{urls.length}
        </p>
      )}
    </div>
  );
}
