import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { GoodsPictures } from '#kv_component_library/pictures/GoodsImageStrip.tsx';
import { openImagePreview } from '#kv_component_library/pictures/viewers.tsx';
import { usePager } from '#kv_component_library/views/usePager.ts';
import styles from './CollapsingPictureHeader.module.css';
import type { PlatformProductDetail } from './models.ts';
import { OfferCountdown } from './OfferCountdown.tsx';

interface CollapsingPictureHeaderProps {
  product: PlatformProductDetail;
  onOfferEnd: () => void;
}

/** Pictures and name of the goods. When the page is scrolled, a strip of the pictures stays visible. */
export function CollapsingPictureHeader({ product, onOfferEnd }: CollapsingPictureHeaderProps) {
  const route = useRoute();
  const { pager, index } = usePager();
  const { productName, mainImages, isPackage, packageQuantity, unit, specifications } = product;
  const pictures = mainImages.map(({ imageUrl }) => fileDownloadUrl(imageUrl));
  const amount = `${packageQuantity ?? ''}${unit ?? ''}`;
  const offer = `${specifications.categoryName}限时购`;
  return (
    <header className={styles.header}>
      <div className={styles.pictures}>
        <GoodsPictures
          urls={pictures}
          pager={pager}
          onOpen={(position) => openImagePreview(route, pictures, position)}
        />
      </div>
      <div className={styles.overlay}>
        <div className={styles.band}>
          {isPackage && (
            <div className={styles.offer}>
              <OfferCountdown seconds={product.expireRemainSecond ?? 0} onEnd={onOfferEnd} />
            </div>
          )}
          {pictures.length > 0 && (
            <span className={styles.position}>
              {index + 1}/{pictures.length}
            </span>
          )}
        </div>
        <div className={styles.caption}>
          {isPackage && (
            <p className={styles.badge}>
              <b>{amount}</b>
              {offer}
            </p>
          )}
          <h2>{isPackage ? amount + offer + productName : productName}</h2>
        </div>
      </div>
    </header>
  );
}
