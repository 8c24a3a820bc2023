/*
 * Shows a microphone with a volume meter, and a hint that depends on whether releasing the finger
 * would cancel. The recorder's fields are observed, but the volume is a plain function and has to
 * be polled into local state.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import microphone from '#assets/images/messages/voice_microphone.webp';
import volumeBars from '#assets/images/messages/voice_volume.webp';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './VoiceOverlay.module.css';
import type { VoiceRecorder } from './VoiceRecorder.ts';

/** Interval in ms at which the volume is updated. */
const pace = 100;

/** Shown in the middle of the screen during a voice recording. */
export const VoiceOverlay = observer(function VoiceOverlay({ recorder }: { recorder: VoiceRecorder }) {
  const { recording, isAway } = recorder;
  const [volume, setVolume] = useState(0);
  useEffect(() => {
    // `recording` is undefined until the microphone is open, which counts as silence. The effect
    // starts over when it is set.
    const timer = setInterval(() => setVolume(recording?.volume() ?? 0), pace);
    return () => clearInterval(timer);
  }, [recording]);
  // Keeps the visible share of the bars between 10% and 100%. A volume of 0.5 gives 0.55, so the
  // upper 45% is clipped.
  const share = Math.min(1, Math.max(0.1, 1.1 * volume));
  return (
    <div className={styles.box} role="status">
      <div className={styles.pictures}>
        <LocalImage src={microphone} width={100} height={120} />
        <span className={styles.volume} style={{ clipPath: `inset(${100 * (1 - share)}% 0 0)` }}>
          <LocalImage src={volumeBars} width={100} height={120} />
        </span>
      </div>
      {isAway ? '松开取消' : '手指上滑，取消发送'}
    </div>
  );
});
