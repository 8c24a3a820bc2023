/*
 * Renders four buttons that each obtain files and hand them to `sendMedia` together with the chat
 * of the current page. Taking a photo or a video first passes through `mayUseCamera`, while
 * choosing existing files doesn't. The actions are async, and an error in one of them ends in the
 * shared handler of the buttons, which logs it and shows a toast.
 */
import { observer } from 'mobx-react-lite';
import photoIcon from '#assets/images/messages/icon_photo.webp';
import fileIcon from '#assets/images/messages/icon_take_file.webp';
import takePhotoIcon from '#assets/images/messages/icon_take_photo.webp';
import takeVideoIcon from '#assets/images/messages/icon_take_video.webp';
import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { showErrorToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { chooseFiles } from '#native/chooseFiles.ts';
import { pickingNeedsPermission, pickPicture, recordingNeedsTouch, recordVideo } from '#native/pictures.ts';
import { storageErrorOr } from '#native/StorageError.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import styles from './ChatMorePanel.module.css';
import { cameraText, microphoneText, requestChatPermission } from './requestChatPermission.ts';
import { sendMedia } from './sendMedia.ts';

/** Maximum number of photos and videos that can be sent at once. */
const maxFiles = 9;

/** Panel with buttons to send photos, videos and files. */
export const ChatMorePanel = observer(function ChatMorePanel() {
  const route = useRoute();
  const chat = useController(ChatController);

  async function choosePhotos(): Promise<void> {
    const chosen = await chooseFiles({ accept: 'image/*,video/*', isMultiple: true });
    // The chooser isn't told about the limit, so it is applied here: of 12 chosen files the first
    // 9 are sent, and the toast announces that the rest are not.
    if (chosen.length > maxFiles) showToast(`一次最多发送${maxFiles}个，其余的没有发送`);
    await sendMedia(chat, chosen.slice(0, maxFiles));
  }

  async function takePhoto(): Promise<void> {
    if (!(await mayUseCamera())) return;
    const photo = await pickPicture('camera');
    // Without a picture there is nothing to send, and the action ends silently.
    if (photo) await sendMedia(chat, [photo]);
  }

  async function takeVideo(): Promise<void> {
    if (!(await mayUseCamera())) return;
    // After the system has asked for permissions, the last touch is too long ago to open the camera. Ask for
    // another tap.
    const isReady = !recordingNeedsTouch || navigator.userActivation.isActive;
    // The tap on the dialog's button is the fresh touch that `recordVideo` needs. If the user
    // declines, nothing is recorded.
    if (!isReady && !(await showConfirmDialog(route, '权限已开启，可以录像了', '录像'))) return;
    const video = await recordVideo();
    if (video) await sendMedia(chat, [video]);
  }

  // The last argument overrides the kind derived from the file type. A picture chosen here is sent
  // as a file, under the limit for files instead of the smaller one for images.
  const chooseFile = async () => sendMedia(chat, await chooseFiles({}), () => 'file');

  // Resolves to true without asking where picking needs no permission. Otherwise the questions
  // come one after the other, and a refused camera skips the one about the microphone. Photos need
  // both permissions too, because they share this check.
  const mayUseCamera = async () =>
    !pickingNeedsPermission ||
    ((await requestChatPermission(route, 'camera', cameraText)) &&
      (await requestChatPermission(route, 'microphone', microphoneText)));

  // The labels are also the React keys and the start of the error text, so they must differ from
  // each other.
  const items = [
    { label: '照片', icon: photoIcon, act: choosePhotos },
    { label: '拍照', icon: takePhotoIcon, act: takePhoto },
    { label: '录像', icon: takeVideoIcon, act: takeVideo },
    { label: '文件', icon: fileIcon, act: chooseFile },
  ];
  return (
    <div className={styles.panel}>
      {items.map(({ label, icon, act }) => (
        <button
          key={label}
          type="button"
          onClick={() =>
            act().catch((error) => {
              console.error(error);
              showErrorToast(storageErrorOr(error, `${label}失败，请重试`));
            })
          }
        >
          <LocalImage src={icon} width={128} height={128} />
          {label}
        </button>
      ))}
    </div>
  );
});
