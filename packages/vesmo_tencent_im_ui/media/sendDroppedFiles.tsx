/*
 * Takes the files out of a drop, lists them in a dialog and passes them to `sendMedia` if that
 * dialog closes with `true`. A drop that contains a folder ends with a notice instead. The
 * dialog's buttons answer by closing its route with or without a value, and this value is what the
 * waiting function receives.
 */
import errorIcon from '#assets/images/withdrawal_fail_icon.webp';
import { showCloseableCenterDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { formatFileSize } from '#kv_component_library/formatFileSize.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import styles from './sendDroppedFiles.module.css';
import { sendMedia } from './sendMedia.ts';

/** Sends dropped files after the user has confirmed them. */
export async function sendDroppedFiles(chat: ChatController, dropped: DataTransfer): Promise<void> {
  const { route, name, isGroup } = chat;
  // Read both before the first `await`, because they are only available while the drop event is handled.
  const files = [...dropped.files];
  // Folders appear among the files as well, so only the entries tell them apart.
  // `webkitGetAsEntry` returns null for items that aren't files, such as dragged text.
  const hasFolder = [...dropped.items].some((item) => item.webkitGetAsEntry()?.isDirectory);
  // A single folder refuses the whole drop, including the ordinary files next to it.
  if (hasFolder) {
    const label = '无法发送，包含文件夹';
    const notice = (
      <p className={styles.notice}>
        <LocalImage src={errorIcon} width={40} height={40} />
        {label}
      </p>
    );
    return showCloseableCenterDialog(route, notice, { label, width: 600, dismissible: true });
  }
  // Nothing to confirm, so no dialog opens.
  if (!files.length) return;
  // A chat without a name is called by a general word, one for groups and another for a single
  // person.
  const title = `发送给${name || (isGroup ? '群聊' : '对方')}`;
  const isConfirmed = await showCloseableCenterDialog<boolean>(
    route,
    <DroppedFilesDialog title={title} files={files} />,
    { label: title, width: 600, showClose: false },
  );
  // Cancelling closes the dialog without a value, which counts as a no. Dropped pictures and
  // videos go out as plain files too, so the size limit for files applies to them.
  if (isConfirmed) await sendMedia(chat, files, () => 'file');
}

function DroppedFilesDialog({ title, files }: { title: string; files: readonly File[] }) {
  // This is the route of the dialog, not that of the chat, so closing it leaves the chat open.
  const route = useRoute<boolean>();
  // Up to three files get the lower dialog, and from four on it is 500 high instead of 300.
  return (
    <div className={styles.dialog} style={{ height: `calc(${files.length < 4 ? 300 : 500} * var(--h))` }}>
      <h2 style={textStyle('ink32Semibold')}>{title}</h2>
      <ul>
        {files.map((file, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the files don't change, and two may have the same name.
          <li key={index}>
            <span>{file.name}</span>
            {formatFileSize(file.size)}
          </li>
        ))}
      </ul>
      <footer>
        <RoundedTextButton
          label="取消"
          fill="surface"
          height={72}
          textStyle="ink30"
          onTap={() => route.close()}
        />
        <RoundedTextButton
          label="发送"
          fill="primary"
          height={72}
          textStyle="white30"
          onTap={() => route.close(true)}
        />
      </footer>
    </div>
  );
}
