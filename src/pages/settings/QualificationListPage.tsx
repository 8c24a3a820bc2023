import arrow from '#assets/images/mine/mine_arrow_right.webp';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { KitAppBar } from '#kv_component_library/views/PageHeader.tsx';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import { AboutCargoOwnerController } from './AboutCargoOwnerController.ts';
import { Qualification } from './models.ts';
import styles from './QualificationListPage.module.css';

function QualificationListPage() {
  const { qualifications } = useController(AboutCargoOwnerController);
  return (
    <>
      <KitAppBar title="Vesmo资质" />
      <PageBody className={styles.list}>
        <QueryView of={qualifications} none="暂无数据">
          {(list) =>
            list.map(({ id, metadata }) => (
              <QualificationRow key={id} {...Qualification.read(metadata ?? {})} />
            ))
          }
        </QueryView>
      </PageBody>
    </>
  );
}

function QualificationRow({ title, content, fileDownloadUrl }: Qualification) {
  const route = useRoute();
  const read = () => route.push('/document_viewer', { title: title ?? '', url: fileDownloadUrl ?? '' });
  return (
    <button type="button" className={styles.row} onClick={read}>
      <span>
        <strong style={textStyle('inkDeep30Semibold')}>{title}</strong>
        <span style={textStyle('secondary26')}>{shortened(content)}</span>
      </span>
      <LocalImage src={arrow} width={48} height={48} />
    </button>
  );
}

export default page(QualificationListPage);
