import type { ReactNode } from 'react';
import backIcon from '#assets/images/other/normal_back.webp';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { PictureViewer } from './PictureViewer.tsx';
import styles from './viewers.module.css';

/*
 * Three ways to look at pictures on black, from the given one on. The back key closes each; the promise ends then.
 */

/** For documents and goods: with a way back, and the picture can be slid away. */
export const openImagePreview = (opener: Opener, urls: readonly string[], index = 0) =>
  show(
    opener,
    'image_preview_page',
    <PictureViewer urls={urls} first={index} closesBy="slide">
      {(position) => (
        <>
          <BackButton />
          <p className={styles.position}>{position}</p>
        </>
      )}
    </PictureViewer>,
  );

/** For a picture that the user has just taken or chosen: a tap leads back to the form. */
export const openImageGallery = (opener: Opener, urls: readonly string[], index = 0) =>
  show(
    opener,
    'ImageGalleryView',
    <PictureViewer urls={urls} first={index} closesBy="tap">
      {(position) => <p className={`${styles.position} ${styles.badge}`}>{position}</p>}
    </PictureViewer>,
  );

/** For pictures in reviews and messages: nothing but the pictures, and a tap closes them. */
export const openImagePager = (opener: Opener, urls: readonly string[], index = 0) =>
  show(opener, 'ImagePagerView', <PictureViewer urls={urls} first={index} closesBy="tap" />);

async function show(opener: Opener, name: string, view: ReactNode): Promise<void> {
  // No page: what lies below has to appear while a picture is slid away.
  await opener.show({ name, view });
}

/** Leads back from whatever lies on black. */
export function BackButton() {
  const route = useRoute();
  return (
    <button type="button" className={styles.back} aria-label="返回" onClick={() => route.close()}>
      <span style={{ WebkitMaskImage: `url("${backIcon}")` }} />
    </button>
  );
}
