import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import more from '#assets/images/messages/more.webp';
import speak from '#assets/images/messages/speak.webp';
import stickers from '#assets/images/messages/stickers.webp';
import write from '#assets/images/messages/write.webp';
import clearIcon from '#assets/images/other/ic_clear_input.webp';
import { keepFocus } from '#kv_component_library/fields/keepFocus.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { createTapGuard } from '#kv_ui/tapGuard.ts';
import styles from './ChatInputBar.module.css';
import { ChatTextBox } from './ChatTextBox.tsx';
import { ChatTextController } from './ChatTextController.ts';
import { InputRoomView } from './InputRoomView.tsx';

/** The bar below a conversation for writing, recording and sending messages. */
export const ChatInputBar = observer(function ChatInputBar() {
  const { text, quotedMessage, isVoice, canSend, room, dropQuote, send, switchVoice, switchPanel } =
    useController(ChatTextController);
  const [accepts] = useState(createTapGuard);
  const isChoosing = room.panel === 'stickers';
  return (
    <footer data-field className={styles.input}>
      {quotedMessage && (
        <div className={styles.quote}>
          <p>
            {shortened(quotedMessage.senderName, 12)}:
            {shortened(quotedMessage.preview ?? quotedMessage.digest)}
          </p>
          <button ref={keepFocus} type="button" aria-label="取消引用" onClick={dropQuote}>
            <LocalImage src={clearIcon} width={36} height={36} />
          </button>
        </div>
      )}
      <div className={styles.bar}>
        <SwitchButton label={isVoice ? '键盘' : '语音'} icon={isVoice ? write : speak} onTap={switchVoice} />
        <ChatTextBox />
        <SwitchButton
          label={isChoosing ? '键盘' : '表情'}
          icon={isChoosing ? write : stickers}
          onTap={() => switchPanel('stickers')}
        />
        {text ? (
          <button
            ref={keepFocus}
            type="button"
            className={styles.send}
            aria-disabled={!canSend}
            onClick={() => {
              accepts();
              send();
            }}
          >
            <span>发送</span>
          </button>
        ) : (
          // This button replaces 发送: a slow double tap on that one must not open the panel.
          <SwitchButton label="更多" icon={more} onTap={() => accepts() && switchPanel('more')} />
        )}
      </div>
      <InputRoomView />
    </footer>
  );
});

interface SwitchButtonProps {
  label: string;
  icon: string;
  onTap: () => void;
}

const SwitchButton = ({ label, icon, onTap }: SwitchButtonProps) => (
  <button ref={keepFocus} type="button" className={styles.switch} aria-label={label} onClick={onTap}>
    <LocalImage src={icon} width={56} height={56} />
  </button>
);
