import { observer } from 'mobx-react-lite';
import deleteIcon from '#assets/images/home/goods_delete.webp';
import cornerIcon from '#assets/images/mine/delete_upload_image_back_icon.webp';
import noPicture from '#assets/images/other/order_no_data.webp';
import { UploadVeil } from '#common/pictures/UploadVeil.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { openImageGallery } from '#kv_component_library/pictures/viewers.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import type { GoodsPicture, GoodsPictures } from './GoodsPictures.ts';
import styles from './PictureTile.module.css';

interface PictureTileProps {
  /** For example "商品图片1". */
  label: string;
  picture: GoodsPicture;
  pictures: GoodsPictures;
  /** Position of the delete button. With "corner", it has another style. */
  deleteAt?: 'bottom' | 'top' | 'corner';
}

/** One picture of the goods. It fills its parent. */
export const PictureTile = observer(function PictureTile(props: PictureTileProps) {
  const { label, picture, pictures, deleteAt = 'bottom' } = props;
  const route = useRoute();
  const { items, remove } = pictures;
  const view = () =>
    openImageGallery(
      route,
      items.map(({ url }) => url),
      items.indexOf(picture),
    );
  return (
    <div className={styles.tile}>
      <button type="button" className={styles.picture} aria-label={`查看${label}`} onClick={view}>
        <ProductImage src={picture.url} missing={noPicture} fit="contain" alt={label} />
      </button>
      {!picture.fileId && <UploadVeil sent={picture.sent} />}
      <button
        type="button"
        className={`${styles.delete} ${styles[deleteAt]}`}
        aria-label={`删除${label}`}
        data-repeatable
        onClick={() => remove(picture)}
      >
        <LocalImage src={deleteAt === 'corner' ? cornerIcon : deleteIcon} width={48} height={48} />
      </button>
    </div>
  );
});

/** The button to add a picture. */
export const AddPictureTile = ({ onTap }: { onTap: () => void }) => (
  <button type="button" className={styles.add} aria-label="添加商品图片" onClick={onTap}>
    <span className={styles.plus}>+</span>
    添加商品图片
    <small>支持jpg、png、jpeg</small>
  </button>
);
