import loadingIcon from '#assets/images/ic_image_loading.webp';
import { LocalImage } from './LocalImage.tsx';
import { NetOrAssetImage, type PictureProps } from './NetOrAssetImage.tsx';
import styles from './ProductImage.module.css';

interface ProductImageProps extends PictureProps {
  /** URL of a picture of the app that is shown if the product's own one is missing. */
  missing?: string;
}

/** Picture of a product or a place. While it loads, and if there is none, a grey area with an icon is shown. */
export function ProductImage({ missing, ...picture }: ProductImageProps) {
  const ground = (
    <span className={styles.ground}>
      <LocalImage src={loadingIcon} width={84} height={84} />
    </span>
  );
  const failed = missing ? <NetOrAssetImage src={missing} fit={picture.fit} /> : ground;
  return <NetOrAssetImage {...picture} loading={ground} failed={failed} />;
}
