import { observer } from 'mobx-react-lite';
import { TextInput } from '#kv_component_library/fields/TextInput.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { ChatController } from './ChatController.ts';
import styles from './ChatInput.module.css';

/** Where the user writes. */
export const ChatInput = observer(function ChatInput({ onSend }: { onSend: () => void }) {
  const chat = useController(ChatController);
  return (
    <form
      data-field
      className={styles.bar}
      onSubmit={(event) => {
        event.preventDefault();
        chat.write();
        onSend();
      }}
    >
      <TextInput
        label="聊天内容"
        hint="请输入聊天内容..."
        enterKeyHint="send"
        value={chat.text}
        onChange={chat.type}
      />
      {/* The keyboard stays. */}
      <button type="submit" disabled={!chat.canSend} onMouseDown={(event) => event.preventDefault()}>
        发送
      </button>
    </form>
  );
});
