import emptyPicture from '#assets/images/other/conversation_no_data.webp';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { ReleaseCard } from './ReleaseCard.tsx';
import { ReleaseMarketRecordsController } from './ReleaseMarketRecordsController.ts';

function ReleaseMarketRecordsPage() {
  const records = useController(ReleaseMarketRecordsController);
  return (
    <>
      <PageHeader
        title="营销记录"
        showBottomBorder
        actions={
          <button type="button" style={textStyle('primary28')} onClick={records.openRelease}>
            发布营销
          </button>
        }
      />
      <RefreshListView
        list={records.list}
        canPullDown={false}
        hasCards
        row={(record) => <ReleaseCard key={record.id} record={record} />}
        empty={<EmptyNotice picture={emptyPicture} text="暂无数据" />}
      />
    </>
  );
}

export default page(ReleaseMarketRecordsPage, [ReleaseMarketRecordsController]);
