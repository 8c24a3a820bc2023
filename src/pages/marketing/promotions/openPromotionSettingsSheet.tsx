import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import { PromotionEditForm } from './PromotionEditForm.tsx';
import { PromotionRecords } from './PromotionRecords.tsx';
import {
  type PromotionSettingsArguments,
  PromotionSettingsController,
} from './PromotionSettingsController.ts';

/** Lets the site create and end discounts. */
export function openPromotionSettingsSheet(opener: Opener, args: PromotionSettingsArguments): void {
  void showBottomSheetDialog(opener, <PromotionSettingsSheet />, {
    title: '优惠设置',
    height: 1112,
    showClose: true,
    dismissible: true,
    arguments: args,
    controllers: [PromotionSettingsController],
  });
}

const PromotionSettingsSheet = observer(function PromotionSettingsSheet() {
  const { records } = useController(PromotionSettingsController);
  const [tab, setTab] = useState(0);
  return (
    <>
      <SegmentTabBar
        titles={['新建优惠', '历史优惠']}
        selected={tab}
        onSelect={(selected) => {
          setTab(selected);
          if (selected === 1) void records.load();
        }}
      />
      {tab === 0 && <PromotionEditForm />}
      {/* Only hidden, so that its countdowns continue. */}
      <PromotionRecords hidden={tab !== 1} />
    </>
  );
});
