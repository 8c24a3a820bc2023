import { observer } from 'mobx-react-lite';
import { usePager } from '#kv_component_library/views/usePager.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { GoodsPictures } from './GoodsPictures.ts';
import styles from './MainPictures.module.css';
import { AddPictureTile, PictureTile } from './PictureTile.tsx';

/** The main pictures of the goods, of which one is visible. After the last one, there is a button to add another. */
export const MainPictures = observer(function MainPictures({ pictures }: { pictures: GoodsPictures }) {
  const { pager, index } = usePager();
  const { items, isFull, add } = pictures;
  return (
    <div className={styles.strip}>
      <div className={styles.pages} {...pager}>
        {items.map((picture, position) => (
          <div key={picture.url} className={styles.page}>
            <PictureTile label={`商品图片${position + 1}`} picture={picture} pictures={pictures} />
          </div>
        ))}
        {!isFull && (
          // A new key moves this button without scrolling. Otherwise browsers would keep it in view instead
          // of the new picture.
          <div key={items.length} className={styles.page}>
            <AddPictureTile onTap={add} />
          </div>
        )}
      </div>
      <p className={styles.position} style={textStyle('white26')}>
        {Math.min(index + 1, items.length)} / {items.length}
      </p>
    </div>
  );
});
