import { observer } from 'mobx-react-lite';
import { type DragEvent, type ReactNode, useState } from 'react';
import { useController } from '#kv_component_library/navigation/page.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import styles from './DropTarget.module.css';
import { sendDroppedFiles } from './sendDroppedFiles.tsx';

/** A chat takes the files that are dropped on it; only desktops let people drag any. */
export const DropTarget = observer(function DropTarget({ children }: { children: ReactNode }) {
  const chat = useController(ChatController);
  const [isDraggedOver, setDraggedOver] = useState(false);
  const end = () => setDraggedOver(false);
  const bringsFiles = ({ dataTransfer }: DragEvent) => chat.canSend && dataTransfer.types.includes('Files');
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: without a mouse, files are sent from below the input.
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
        // A pointer that moves drags nothing: of a drag that was given up at once, nothing else tells.
        <div role="status" className={styles.target} onDragLeave={end} onPointerMove={end}>
          松开发送文件
        </div>
      )}
    </div>
  );
});
