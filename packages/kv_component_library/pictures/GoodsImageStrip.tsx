import { usePager } from '#kv_component_library/views/usePager.ts';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './GoodsImageStrip.module.css';

/** The pictures of goods side by side, one in sight, as wide as the screen and as high. */
export function GoodsImageStrip({ urls }: { urls: readonly string[] }) {
  const { pager, index } = usePager();
  return (
    <div className={styles.strip}>
      <div className={styles.pages} {...pager}>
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
