import { useState } from 'react';
import { BackButton } from '#kv_component_library/pictures/viewers.tsx';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { onPhone } from '#native/platform.ts';
import { dropSource, sourceOf } from '#vesmo_tencent_im_ui/outbox/ownFiles.ts';
import styles from './VideoViewer.module.css';

/** Plays a video on a black background, with the browser's controls. */
export function VideoViewer({ url }: { url: string }) {
  useLightStatusBar();
  const [hasFailed, setFailed] = useState(false);
  return (
    <div className={styles.viewer} role="dialog" aria-modal="true" aria-label="播放视频">
      {hasFailed ? (
        <button type="button" onClick={() => setFailed(false)}>
          视频播放失败，点击重试
        </button>
      ) : (
        // biome-ignore lint/a11y/useMediaCaption: videos in a chat have no captions.
        <video
          src={sourceOf(url)}
          controls
          autoPlay
          playsInline
          // In Android's web views, the full-screen button doesn't work.
          controlsList={onPhone ? 'nofullscreen' : undefined}
          onError={() => {
            dropSource(url);
            setFailed(true);
          }}
        />
      )}
      <BackButton />
    </div>
  );
}
