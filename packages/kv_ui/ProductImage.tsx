import loadingIcon from '#assets/images/ic_image_loading.webp';
import { LocalImage } from './LocalImage.tsx';
import { NetOrAssetImage, type PictureProps } from './NetOrAssetImage.tsx';
import styles from './ProductImage.module.css';

interface ProductImageProps extends PictureProps {
  /** A picture of the app for where none can be had. */
  missing?: string;
}

/** A picture of goods or a place; without one, and until it is there, a grey ground with a sign. */
export function ProductImage({ missing, ...picture }: ProductImageProps) {
  const ground = (
    <span className={styles.ground}>
      <LocalImage src={loadingIcon} width={84} height={84} />
    </span>
  );
  const failed = missing ? <NetOrAssetImage src={missing} fit={picture.fit} /> : ground;
  return <NetOrAssetImage {...picture} loading={ground} failed={failed} />;
}
