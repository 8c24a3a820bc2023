import { observer } from 'mobx-react-lite';
import { type DragEvent, type ReactNode, useState } from 'react';
import { useController } from '#kv_component_library/navigation/page.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import styles from './DropTarget.module.css';
import { sendDroppedFiles } from './sendDroppedFiles.tsx';

/** Lets desktop users drop files on a chat to send them. */
export const DropTarget = observer(function DropTarget({ children }: { children: ReactNode }) {
  const chat = useController(ChatController);
  const [isDraggedOver, setDraggedOver] = useState(false);
  const end = () => setDraggedOver(false);
  const bringsFiles = ({ dataTransfer }: DragEvent) => chat.canSend && dataTransfer.types.includes('Files');
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: files can also be sent with a button below the input.
    <div
      role="presentation"
      style={{ display: 'contents' }}
      onDragEnter={(event) => setDraggedOver(bringsFiles(event))}
      onDragOver={(event) => bringsFiles(event) && event.preventDefault()}
      onDrop={(event) => {
        if (!bringsFiles(event)) return;
        event.preventDefault();
        end();
        void sendDroppedFiles(chat, event.dataTransfer);
      }}
    >
      {children}
      {isDraggedOver && (
        // If the pointer moves, nothing is being dragged. This is the only sign that a drag was cancelled at once.
        <div role="status" className={styles.target} onDragLeave={end} onPointerMove={end}>
          松开发送文件
        </div>
      )}
    </div>
  );
});
