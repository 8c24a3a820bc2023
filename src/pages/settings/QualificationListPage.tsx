import arrow from '#assets/images/mine/mine_arrow_right.webp';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { page, useRoute } from '#kv_component_library/navigation/page.ts';
import { KitAppBar } from '#kv_component_library/views/PageHeader.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { Qualification } from './models.ts';
import styles from './QualificationListPage.module.css';

function QualificationListPage() {
  const { qualifications = [] } = useRoute().arguments as { qualifications?: Qualification[] };
  return (
    <>
      <KitAppBar title="Vesmo资质" />
      <div className={styles.list}>
        {qualifications.map((qualification, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes, and nothing else is sure to be there.
          <QualificationRow key={index} {...qualification} />
        ))}
      </div>
    </>
  );
}

function QualificationRow({ title, content, fileDownloadUrl }: Qualification) {
  const read = () =>
    void appNavigator.push('/document_viewer', { title: title ?? '', url: fileDownloadUrl ?? '' });
  return (
    <button type="button" className={styles.row} onClick={read}>
      <span>
        <strong style={textStyle('inkDeep30Semibold')}>{title}</strong>
        <span style={textStyle('secondary26')}>{content}</span>
      </span>
      <LocalImage src={arrow} width={48} height={48} />
    </button>
  );
}

export default page(QualificationListPage);
