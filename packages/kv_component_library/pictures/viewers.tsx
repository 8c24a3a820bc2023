import type { ReactNode } from 'react';
import backIcon from '#assets/images/other/normal_back.webp';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { PictureViewer } from './PictureViewer.tsx';
import styles from './viewers.module.css';

/*
 * Three full-screen viewers for pictures on a black background. They start with the picture at `index`. The
 * promise resolves when the user closes the viewer.
 */

/** For documents and products: has a back button, and closes when the user swipes the picture up or down. */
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

/** For a picture that the user has just taken or chosen: a tap closes it. */
export const openImageGallery = (opener: Opener, urls: readonly string[], index = 0) =>
  show(
    opener,
    'ImageGalleryView',
    <PictureViewer urls={urls} first={index} closesBy="tap">
      {(position) => <p className={`${styles.position} ${styles.badge}`}>{position}</p>}
    </PictureViewer>,
  );

/**
 * For pictures in reviews and messages: a tap closes it, and nothing else is shown. `onFailed` can replace the URL of
 * a picture that failed to load, if `urls` is observable.
 */
export const openImagePager = (
  opener: Opener,
  urls: readonly string[],
  index = 0,
  onFailed?: (index: number) => void,
) =>
  show(
    opener,
    'ImagePagerView',
    <PictureViewer urls={urls} first={index} closesBy="tap" onFailed={onFailed} />,
  );

async function show(opener: Opener, name: string, view: ReactNode): Promise<void> {
  // Not a page, because the page below has to be visible while the user swipes a picture away.
  await opener.show({ name, view });
}

/** A white back button for viewers with a black background. */
export function BackButton() {
  const route = useRoute();
  return (
    <button type="button" className={styles.back} aria-label="返回" onClick={() => route.close()}>
      <span style={{ WebkitMaskImage: `url("${backIcon}")` }} />
    </button>
  );
}
