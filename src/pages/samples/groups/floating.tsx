/*
 * Combines floating buttons and popups on the page with sheets and dialogs opened from sample
 * buttons. The page holds two selections, one for goods and one for distances, and the popups read
 * and change them through `selected` and `onSelect`.
 */
import { useState } from 'react';
import { FloatingEntryButton } from '#common/views/FloatingEntryButton.tsx';
import { showAddressEditDialog } from '#common/views/showAddressEditDialog.tsx';
import { showModifyAddressSheet } from '#common/views/showModifyAddressSheet.ts';
import { showWeChatShareSheet } from '#common/views/showWeChatShareSheet.tsx';
import { WriteOffFloatingButton } from '#common/views/WriteOffFloatingButton.tsx';
import { showAcknowledgeSheet } from '#kv_component_library/dialogs/showAcknowledgeSheet.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { DropdownPanel } from '#kv_component_library/popups/DropdownPanel.tsx';
import { MapPopupBubble } from '#kv_component_library/popups/MapPopupBubble.tsx';
import { TipBubble } from '#kv_component_library/popups/TipBubble.tsx';
import type { Samples } from '../groupPage.tsx';
import styles from './floating.module.css';

const goods = ['0#柴油', '国六柴油 -10#（冬季）', 'LNG', '尿素'];
/**
 * Gives `10km`, `20km` and so on up to `300km`, a list long enough to need scrolling in a small
 * popup.
 */
const distances = Array.from({ length: 30 }, (_, i) => `${(i + 1) * 10}km`);
/**
 * A long address, used to see how the information sheet and the edit dialog wrap it.
 */
const address = '江苏省南京市江宁区秣陵街道诚信大道与将军大道交叉口向南三百米路东货运服务站二号仓库';

export const title = '浮动按钮和弹出层';

export const samples: Samples = {
  信息面板: (page) =>
    showAcknowledgeSheet(page, {
      title: '配送信息',
      rows: [
        ['配送方式', '到店自提'],
        ['提货地址', address],
      ],
      height: 634,
    }),
  // Shares the current page's own path, which gives the sheet an address that exists, under a name
  // containing a slash.
  分享文件: (page) => showWeChatShareSheet(page, { name: '订单/十二月.html', address: location.pathname }),
  // Pairs a spreadsheet name with a path meant to fail, so the error handling can be seen.
  分享失败: (page) => showWeChatShareSheet(page, { name: '订单.xlsx', address: '/platform/nothing' }),
  地址类型: showModifyAddressSheet,
  修改地址: (page) => showAddressEditDialog(page, { kind: '仓库地址', detail: address }),
};

export default function Floating() {
  const [item, setItem] = useState(0);
  // Selections are positions counted from 0, so 1 preselects `20km`.
  const [distance, setDistance] = useState(1);
  // The same element is placed twice, in the upper row and in the low one. React mounts two
  // separate panels, but both follow `item`, so a choice in one also shows in the other. The low
  // one shows how the panel opens with less room beneath it.
  const dropdown = <DropdownPanel label="商品" options={goods} selected={item} onSelect={setItem} />;
  return (
    <>
      <div className={styles.row}>
        <span className={styles.tip}>
          可提现金额
          <TipBubble label="可提现金额" width={560}>
            可提现金额：为账户总余额中可提现的部分。剩余部分金额待提现账期到后自动转入可提现金额中，用于提现。
          </TipBubble>
        </span>
        {dropdown}
      </div>
      <div className={`${styles.row} ${styles.low}`}>
        <MapPopupBubble
          label="范围"
          options={distances}
          selected={distance}
          onSelect={setDistance}
          width={176}
          className={styles.distance}
        />
        {dropdown}
      </div>
      <WriteOffFloatingButton onTap={() => showToast('去核销')} />
      <FloatingEntryButton onTap={() => showToast('去预支')} />
    </>
  );
}
