import playIcon from '#assets/images/messages/play.webp';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import type { ContentProps } from './ContentProps.ts';
import { playingTime } from './contentSize.ts';
import { soundPlayer } from './soundPlayer.ts';
import { Thumbnail } from './Thumbnail.tsx';
import styles from './VideoContent.module.css';
import { VideoViewer } from './VideoViewer.tsx';

/** A video in a message. A tap plays it on the full screen. */
export function VideoContent({ content }: ContentProps<'video'>) {
  const route = useRoute();
  const { url, coverUrl, width, height, seconds } = content;
  return (
    <Thumbnail
      url={coverUrl}
      width={width}
      height={height}
      label="播放视频"
      onOpen={() => {
        soundPlayer.stop();
        void route.show({ name: 'VideoViewer', view: <VideoViewer url={url} /> });
      }}
    >
      <span className={styles.shade}>
        <LocalImage src={playIcon} width={88} height={88} />
        {seconds > 0 && <span className={styles.length}>{playingTime(seconds)}</span>}
      </span>
    </Thumbnail>
  );
}
