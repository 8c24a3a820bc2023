import emptyPicture from '#assets/images/other/conversation_no_data.webp';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import { BargainPriceCard } from './BargainPriceCard.tsx';
import { BargainRecordsController } from './BargainRecordsController.ts';
import { bargainStatuses } from './models.ts';

function BargainRecordsPage() {
  const { tab, selectTab, list } = useController(BargainRecordsController);
  return (
    <>
      <PageHeader title="营销记录" showShadow />
      <SegmentTabBar titles={bargainStatuses.map(({ label }) => label)} selected={tab} onSelect={selectTab} />
      <RefreshListView
        list={list}
        canPullDown={false}
        hasCards
        row={(record) => <BargainPriceCard key={record.id} record={record} />}
        empty={<EmptyNotice picture={emptyPicture} text="暂无数据" />}
      />
    </>
  );
}

export default page(BargainRecordsPage, [BargainRecordsController]);
