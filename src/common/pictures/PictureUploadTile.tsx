import { useEffect, useRef, useState } from 'react';
import cameraPicture from '#assets/images/mine/auth/upload_normal.webp';
import deleteIcon from '#assets/images/mine/delete_upload_image_back_icon.webp';
import type { Codec } from '#common/models/model.ts';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { openImageGallery } from '#kv_component_library/pictures/viewers.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import { choosePicture, restorePicture } from './choosePicture.ts';
import type { PictureKind } from './PictureKind.ts';
import styles from './PictureUploadTile.module.css';
import { requestOcr } from './requestOcr.ts';
import { UploadVeil } from './UploadVeil.tsx';
import { uploadFile } from './uploadFile.ts';

interface PictureUploadTileProps<T> {
  /** Name of the pictured document, such as "营业执照" (business licence). */
  label: string;
  kind: PictureKind;
  /** URL of the uploaded picture. If omitted, a picture that the user has just taken stays visible. */
  picture?: string;
  /** If the phone kills the app while its camera is open, the photo is restored in the tile with the same key. */
  restoreKey?: string;
  /** Shown while there is no picture. */
  placeholder?: string;
  /** Describes the data of this kind of document. If omitted, the picture isn't sent to text recognition. */
  fields?: Codec<T>;
  /** If true, the picture can only be viewed. */
  isFixed?: boolean;
  /** If true, tapping the picture replaces it. By default, tapping opens it. */
  canReplace?: boolean;
  /** Called when the picture was uploaded. `fields` contains the recognised data, if there is any. */
  onUploaded: (fileId: string, fields?: T) => void;
  onDelete: () => void;
  /** Called when uploading and text recognition start and end. A form submitted in between would lack the picture. */
  onUploading?: (isUploading: boolean) => void;
}

/** A form field for a photo. The photo is uploaded, and its text recognised, as soon as it is taken. */
export function PictureUploadTile<T>(props: PictureUploadTileProps<T>) {
  const { label, kind, picture = '', restoreKey, fields, isFixed, canReplace } = props;
  const { placeholder = cameraPicture } = props;
  const route = useRoute();
  const [shown, setShown] = useState(picture);
  /** Upload progress from 0 to 1. Stays at 1 during text recognition. Undefined if no upload is running. */
  const [sent, setSent] = useState<number>();
  /** The current photo. Results for earlier ones are ignored. */
  const photo = useRef<File>(undefined);
  const storedId = useRef('');
  /** The props may have changed by the time an upload ends. */
  const latest = useRef(props);
  latest.current = props;
  const isUploading = sent !== undefined;

  useEffect(() => {
    // After an upload, the page may pass the URL of the new picture. Keep showing the local photo.
    if (picture && picture !== fileDownloadUrl(storedId.current)) setShown(picture);
  }, [picture]);
  useEffect(() => () => URL.revokeObjectURL(shown), [shown]);
  useEffect(() => latest.current.onUploading?.(isUploading), [isUploading]);

  const restore = useRef(store);
  useEffect(() => {
    if (restoreKey && !isFixed) void restorePicture(restoreKey).then(restore.current);
  }, [restoreKey, isFixed]);

  const choose = async () => store(await choosePicture(route, restoreKey));

  async function store(file: File | undefined) {
    if (!file || route.isDisposed) return;
    const isCurrent = () => photo.current === file && !route.isDisposed;
    photo.current = file;
    setShown(URL.createObjectURL(file));
    setSent(0);
    const stored = await uploadFile(file, kind, {
      onSent: (bytes, total) => isCurrent() && setSent(bytes / total),
    });
    if (!isCurrent()) return;
    if (!stored?.ok) {
      setSent(undefined);
      // Show the previous picture again, because the form still contains it.
      setShown(latest.current.picture ?? fileDownloadUrl(storedId.current));
      showResultToast('上传图片失败，请重新上传', 'cross');
      return;
    }
    storedId.current = stored.data;
    const recognised = fields && (await runWithLoading(() => requestOcr(stored.data, kind, fields)));
    if (!isCurrent()) return;
    setSent(undefined);
    if (recognised?.ok) showToast('图片上传成功');
    else if (fields) showResultToast('图片识别失败，请重新重新上传', 'cross');
    latest.current.onUploaded(stored.data, recognised?.ok ? recognised.data : undefined);
  }

  function remove() {
    photo.current = undefined;
    storedId.current = '';
    setSent(undefined);
    setShown('');
    props.onDelete();
  }

  return (
    <div className={styles.tile}>
      {shown ? (
        <>
          <button
            type="button"
            className={styles.picture}
            aria-label={`${canReplace ? '更换' : '查看'}${label}`}
            onClick={() => (canReplace ? choose() : openImageGallery(route, [shown]))}
          >
            <ProductImage src={shown} fit={canReplace ? 'cover' : 'contain'} alt={label} />
          </button>
          {sent !== undefined && <UploadVeil sent={sent} />}
          {!isFixed && (
            <button type="button" className={styles.delete} aria-label={`删除${label}`} onClick={remove}>
              <LocalImage src={deleteIcon} width={48} height={48} />
            </button>
          )}
        </>
      ) : (
        <button
          type="button"
          className={styles.add}
          aria-label={`上传${label}`}
          disabled={isFixed}
          onClick={choose}
        >
          <img src={placeholder} alt="" draggable={false} />
        </button>
      )}
    </div>
  );
}
