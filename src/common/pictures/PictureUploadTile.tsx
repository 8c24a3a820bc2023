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
  /** What the user photographs: "营业执照". */
  label: string;
  kind: PictureKind;
  /** The address of the stored picture; without one, a picture that the user has just taken stays in sight. */
  picture?: string;
  /** Names this place to the camera: a photo that was being taken when the phone ended the app comes back here. */
  restoreKey?: string;
  /** Shown while there is no picture. */
  placeholder?: string;
  /** What a document of this kind tells; without it the picture isn't read. */
  fields?: Codec<T>;
  /** The picture can only be looked at. */
  isFixed?: boolean;
  /** A tap on the picture takes another one in its place; as a rule it shows the picture. */
  canReplace?: boolean;
  /** The picture is stored; `fields` holds what was read from it, if anything. */
  onUploaded: (fileId: string, fields?: T) => void;
  onDelete: () => void;
  /** A photo is on its way or being read: a form that is sent now would lack it. */
  onUploading?: (isUploading: boolean) => void;
}

/** A form's place for a photo, which is stored and read as soon as it is taken. */
export function PictureUploadTile<T>(props: PictureUploadTileProps<T>) {
  const { label, kind, picture = '', restoreKey, fields, isFixed, canReplace } = props;
  const { placeholder = cameraPicture } = props;
  const route = useRoute();
  const [shown, setShown] = useState(picture);
  /** The part of a photo that has been sent, until it has been read too; undefined when none is on its way. */
  const [sent, setSent] = useState<number>();
  /** The photo in sight: what comes for an earlier one is of no use any more. */
  const photo = useRef<File>(undefined);
  const storedId = useRef('');
  /** An upload takes its time: by its end the page may have handed over newer functions. */
  const latest = useRef(props);
  latest.current = props;
  const isUploading = sent !== undefined;

  useEffect(() => {
    // The page may hand back what was stored here: the photo itself is in sight already.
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
      // The one before, if any, is still what the form has.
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
