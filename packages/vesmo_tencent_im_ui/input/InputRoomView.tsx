import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useBackInterceptor, useController } from '#kv_component_library/navigation/page.ts';
import { ChatMorePanel } from '#vesmo_tencent_im_ui/media/ChatMorePanel.tsx';
import { ChatTextController } from './ChatTextController.ts';
import styles from './InputRoomView.module.css';
import { StickerPanel } from './StickerPanel.tsx';

/** The space below the input bar with the open panel. The phone's keyboard covers it. */
export const InputRoomView = observer(function InputRoomView() {
  const { room, text } = useController(ChatTextController);
  const { panel, heightBelow, close } = room;
  return (
    <div className={styles.room} style={{ height: heightBelow(text) }}>
      {panel && (
        <OpenPanel onBack={close}>{panel === 'stickers' ? <StickerPanel /> : <ChatMorePanel />}</OpenPanel>
      )}
    </div>
  );
});

/** The back key closes the panel instead of the page. */
function OpenPanel({ onBack, children }: { onBack: () => void; children: ReactNode }) {
  useBackInterceptor(onBack);
  return children;
}
