import { observer } from 'mobx-react-lite';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { ContentProps } from './ContentProps.ts';
import { soundWidth } from './contentSize.ts';
import bubble from './MessageContentView.module.css';
import styles from './SoundContent.module.css';
import { soundPlayer } from './soundPlayer.ts';

/** A voice message. A tap plays or stops it. It also stops when the user leaves the chat. */
export const SoundContent = observer(function SoundContent({ id, content, isOwn }: ContentProps<'sound'>) {
  const route = useRoute();
  const isPlaying = soundPlayer.playing === id;
  const seconds = Math.max(1, Math.round(content.seconds));
  return (
    <button
      type="button"
      className={`${bubble.text} ${styles.sound} ${isOwn ? `${bubble.own} ${styles.own}` : ''}`}
      style={{ width: `calc(${soundWidth(seconds)} * var(--w))` }}
      aria-label={`${isPlaying ? '停止' : '播放'}${seconds}秒语音`}
      onClick={() => {
        if (isPlaying) return soundPlayer.stop();
        route.onDispose(soundPlayer.stop);
        void soundPlayer.play(id, content.url);
      }}
    >
      <svg viewBox="0 0 24 24" className={isPlaying ? styles.playing : ''} aria-hidden="true">
        <circle cx="5" cy="12" r="1.6" />
        <path d="M9.5 7.5a6.4 6.4 0 0 1 0 9" />
        <path d="M14 4a11.3 11.3 0 0 1 0 16" />
      </svg>
      {seconds}″
    </button>
  );
});
