/*
 * Turns the pointer events of one button into a voice message. Pointer down starts `record`, which
 * waits in `recorder.press` until pointer up, a cancelled pointer or unmounting calls
 * `recorder.release`. Only then does the take come back to be checked and sent. Moves merely
 * update `isAway` for the overlay.
 */
import { observer } from 'mobx-react-lite';
import { type PointerEvent, useEffect, useState } from 'react';
import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { overlays } from '#kv_component_library/overlays/overlays.tsx';
import { showErrorToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { recordSound } from '#native/recordSound.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { soundPlayer } from '#vesmo_tencent_im_ui/contents/soundPlayer.ts';
import { microphoneText, requestChatPermission } from './requestChatPermission.ts';
import { VoiceOverlay } from './VoiceOverlay.tsx';
import styles from './VoiceRecordButton.module.css';
import { VoiceRecorder } from './VoiceRecorder.ts';

/** Records a voice message while the user holds it. */
export const VoiceRecordButton = observer(function VoiceRecordButton() {
  const route = useRoute();
  const chat = useController(ChatController);
  // Press and release must reach the same recorder, so it is created once and kept across renders.
  const [recorder] = useState(() => new VoiceRecorder(recordSound));
  const { isHeld } = recorder;
  // The overlay follows `isHeld`, so a short tap never shows it. What `insert` returns serves as
  // the cleanup of the effect.
  useEffect(
    () =>
      isHeld
        ? overlays.insert({ view: <VoiceOverlay recorder={recorder} />, letsTouchesThrough: true })
        : undefined,
    [isHeld, recorder],
  );
  // If the button disappears during a touch, no pointer up arrives. Without this the microphone
  // would stay on and `press` would keep waiting.
  useEffect(() => () => recorder.release('cancel'), [recorder]);

  async function record(time: number): Promise<void> {
    soundPlayer.stop();
    try {
      const take = await recorder.press(time);
      // There is no take after a cancelled recording, a touch under 500 ms, or a press while
      // another touch is still going on.
      if (!take) return;
      const { file, isInterrupted } = take;
      // The exact duration is checked before rounding up: 0.9 seconds is refused, and 1.2 seconds
      // is sent as 2.
      if (take.seconds < 1) return showToast('说话时间太短');
      const seconds = Math.ceil(take.seconds);
      const confirmMessage = `录音中断了，发送已录下的${seconds}秒语音吗？`;
      if (isInterrupted && !(await showConfirmDialog(route, confirmMessage, '发送'))) return;
      chat.send({ kind: 'sound', url: '', seconds }, {}, file);
      chat.showNewest();
    } catch (error) {
      console.error(error);
      // `NotAllowedError` is what browsers throw when access to the microphone is denied. Only
      // then does asking for the permission help. The user has to press again afterwards.
      if ((error as Error).name !== 'NotAllowedError') return showErrorToast('无法录音，请检查麦克风');
      void requestChatPermission(route, 'microphone', microphoneText);
    }
  }

  return (
    <button
      type="button"
      className={styles.button}
      disabled={!chat.canSend}
      onPointerDown={({ currentTarget, pointerId, button, isPrimary, timeStamp }) => {
        // Ignores other mouse buttons and additional fingers, so that a second finger can't start
        // or end a recording.
        if (button !== 0 || !isPrimary) return;
        // Captured pointers keep sending their events here after leaving the button, which sliding
        // away depends on.
        currentTarget.setPointerCapture(pointerId);
        void record(timeStamp);
      }}
      onPointerMove={(event) => event.isPrimary && recorder.slide(isAway(event))}
      onPointerUp={(event) =>
        event.isPrimary && recorder.release(isAway(event) ? 'cancel' : 'send', event.timeStamp)
      }
      onPointerCancel={({ isPrimary, timeStamp }) => isPrimary && recorder.release('interrupt', timeStamp)}
      onContextMenu={(event) => event.preventDefault()}
    >
      按住说话
    </button>
  );
});

/**
 * Whether the finger is so far from the button that releasing it cancels the recording. The distance depends
 * on the height of the screen.
 */
function isAway({ currentTarget, clientY }: PointerEvent): boolean {
  // A window height of 800 px gives 160 px. At 560 px or less, the minimum of 40 px applies.
  const away = Math.max(40, innerHeight / 2 - 240);
  return Math.abs(clientY - currentTarget.getBoundingClientRect().top) > away;
}
