import { observer } from 'mobx-react-lite';
import type { KeyboardEvent } from 'react';
import { isComposing } from '#kv_component_library/fields/isComposing.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { hasPhysicalKeyboard } from '#native/keyboard.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { VoiceRecordButton } from '#vesmo_tencent_im_ui/media/VoiceRecordButton.tsx';
import styles from './ChatTextBox.module.css';
import { ChatTextController } from './ChatTextController.ts';

/** With much longer texts, each keystroke is slow. */
const maxLetters = 4000;

/** Tells the user that the text is too long, because browsers cut it without a message. */
function showLimit(
  { textLength, selectionStart, selectionEnd }: HTMLTextAreaElement,
  inserted: string | null,
) {
  const room = maxLetters - textLength + selectionEnd - selectionStart;
  if (inserted && inserted.length > room) showToast(`消息最多${maxLetters}字，超出的不会保留`);
}

/** The text area of a chat. It grows with its text. During voice input, the record button covers it. */
export const ChatTextBox = observer(function ChatTextBox() {
  const { text, box, isVoice, takesFocus, type, send, dropQuote, enterBox, leaveBox } =
    useController(ChatTextController);
  const { showNewest } = useController(ChatController);

  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key === 'Backspace' && !text) dropQuote();
    if (event.key !== 'Enter' || event.shiftKey || isComposing(event.nativeEvent) || !hasPhysicalKeyboard())
      return;
    event.preventDefault();
    send();
  };

  return (
    <div className={styles.place}>
      <span aria-hidden className={styles.height}>
        {isVoice ? ' ' : `${shortened(text, 400)} `}
      </span>
      <textarea
        ref={box}
        hidden={isVoice}
        data-autofocus={takesFocus || undefined}
        className={styles.box}
        rows={1}
        enterKeyHint="enter"
        aria-label="聊天内容"
        placeholder="请输入聊天内容..."
        value={text}
        onChange={({ currentTarget: { value, selectionEnd } }) => type(value, selectionEnd)}
        maxLength={maxLetters}
        onBeforeInput={({ currentTarget, nativeEvent }) => showLimit(currentTarget, nativeEvent.data)}
        onKeyDown={onKeyDown}
        onClick={showNewest}
        onFocus={enterBox}
        onBlur={leaveBox}
      />
      {isVoice && <VoiceRecordButton />}
    </div>
  );
});
