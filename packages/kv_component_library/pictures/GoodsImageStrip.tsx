import { usePager } from '#kv_component_library/views/usePager.ts';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './GoodsImageStrip.module.css';

/** Pictures of a product in a square that is as wide as the screen. The user swipes through them. */
export function GoodsImageStrip({ urls }: { urls: readonly string[] }) {
  const { pager, index } = usePager();
  return (
    <div className={styles.strip}>
      <GoodsPictures urls={urls} pager={pager} />
      {urls.length > 0 && (
        <p className={styles.position} style={textStyle('white32Regular')}>
          {index + 1}/{urls.length}
        </p>
      )}
    </div>
  );
}

interface GoodsPicturesProps {
  urls: readonly string[];
  pager: ReturnType<typeof usePager>['pager'];
  /** Called when the user taps a picture. */
  onOpen?: (position: number) => void;
}

/** Only the pictures, as high as the parent element. */
export const GoodsPictures = ({ urls, pager, onOpen }: GoodsPicturesProps) => (
  <div className={styles.pages} {...pager}>
    {(urls.length ? urls : ['']).map((url, position) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: the pictures don't change, and two may have the same URL.
      <div key={position} className={styles.page}>
        <ProductImage src={url} alt={url && `商品图片${position + 1}`} />
        {onOpen && url && (
          <button type="button" aria-label={`查看商品图片${position + 1}`} onClick={() => onOpen(position)} />
        )}
      </div>
    ))}
  </div>
);
