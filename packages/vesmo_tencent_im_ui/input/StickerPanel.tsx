import { observer } from 'mobx-react-lite';
import deleteIcon from '#assets/images/icon_keyboard_delete.webp';
import { useController } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { ChatTextController } from './ChatTextController.ts';
import { emoji } from './emoji.ts';
import styles from './StickerPanel.module.css';

/** Emoji that the user can insert into the text. */
export const StickerPanel = observer(function StickerPanel() {
  const controller = useController(ChatTextController);
  return (
    <div className={styles.panel}>
      <div className={styles.stickers}>
        {emoji.map((one) => (
          <button key={one} type="button" onClick={() => controller.insert(one)}>
            {one}
          </button>
        ))}
      </div>
      <button type="button" className={styles.delete} aria-label="删除" onClick={controller.delete}>
        <LocalImage src={deleteIcon} width={64} height={44} />
      </button>
    </div>
  );
});
