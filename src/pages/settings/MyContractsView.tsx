import noContent from '#assets/images/other/no_content.webp';
import type { AgreementRecord } from '#common/agreements/api.ts';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { ArrowMenuRow } from '#kv_ui/ArrowMenuRow.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { MyContractsController } from './MyContractsController.ts';
import styles from './MyContractsView.module.css';

function MyContractsView() {
  const { list } = useController(MyContractsController);
  return (
    <>
      <PageHeader title="我的协议" showShadow />
      <RefreshListView
        list={list}
        className={styles.list}
        empty={<EmptyNotice picture={noContent} text="暂无协议" />}
        row={(agreement) => <AgreementRow key={agreement.id} {...agreement} />}
      />
    </>
  );
}

function AgreementRow({ agreementName, content }: AgreementRecord) {
  const route = useRoute();
  const title = agreementName ?? '';
  const read = () => route.push('/contract_detail_view', { title, content });
  return <ArrowMenuRow title={title} value="查看" valueStyle="action32" showArrow={false} onTap={read} />;
}

export default page(MyContractsView, [MyContractsController]);
