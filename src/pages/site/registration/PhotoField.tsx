import { observer } from 'mobx-react-lite';
import { PictureUploadTile } from '#common/pictures/PictureUploadTile.tsx';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './PhotoField.module.css';
import { entriesIn, type Photo } from './photos.ts';
import { SiteRegistrationController } from './SiteRegistrationController.ts';

/** A photo of the application, with its label below. */
export const PhotoField = observer(function PhotoField({ photo }: { photo: Photo }) {
  const form = useController(SiteRegistrationController);
  const { registration, isEditable, restoreKeyOf, trackUpload, takePhoto, removePhoto } = form;
  const { label, kind, entry, placeholder, fills } = photo;
  return (
    <div className={styles.field}>
      <PictureUploadTile
        label={label}
        kind={kind}
        picture={fileDownloadUrl(registration[entry])}
        restoreKey={restoreKeyOf(photo)}
        placeholder={placeholder}
        fields={fills && entriesIn(fills)}
        isFixed={!isEditable}
        onUploading={(isUploading) => trackUpload(photo, isUploading)}
        onUploaded={(fileId, read) => takePhoto(photo, fileId, read)}
        onDelete={() => removePhoto(photo)}
      />
      <p style={textStyle('muted26')}>{isEditable ? `上传${label}` : label}</p>
    </div>
  );
});
