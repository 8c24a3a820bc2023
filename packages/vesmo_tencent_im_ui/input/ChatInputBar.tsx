import { observer } from 'mobx-react-lite';
import { TextInput } from '#kv_component_library/fields/TextInput.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import styles from './ChatInputBar.module.css';
import { ChatTextController } from './ChatTextController.ts';

/** Where the user writes. */
export const ChatInputBar = observer(function ChatInputBar() {
  const { text, type, send, canSend } = useController(ChatTextController);
  return (
    <form
      data-field
      className={styles.bar}
      onSubmit={(event) => {
        event.preventDefault();
        send();
      }}
    >
      <TextInput label="聊天内容" hint="请输入聊天内容..." enterKeyHint="send" value={text} onChange={type} />
      {/* The keyboard stays. */}
      <button type="submit" disabled={!canSend} onMouseDown={(event) => event.preventDefault()}>
        发送
      </button>
    </form>
  );
});
