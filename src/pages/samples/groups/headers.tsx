/*
 * Stacks page headers in several forms: with tabs instead of a title, with both, with a title too
 * long for one line, and with light text on a dark ground. The tab bar and the action button are
 * built once and reused.
 */
import { useState } from 'react';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './headers.module.css';

export const title = '页头';

/** On a phone, the status bar icons must be light on this page, and dark again after going back. */
export default function Headers() {
  useLightStatusBar();
  const [tab, setTab] = useState(0);
  // This element appears in two headers. Both bars read `tab`, so selecting a title in one moves
  // the other as well.
  const tabs = (
    <div className={styles.tabs}>
      <SegmentTabBar
        titles={['能源类', '供应链商品', '商铺商品']}
        selected={tab}
        onSelect={setTab}
        look="underlined"
      />
    </div>
  );
  const action = (
    <button type="button" style={textStyle('primary28')} onClick={() => showToast('添加商品')}>
      添加
    </button>
  );
  // The long title sits next to an action, which shows how the two share the width. The
  // transparent header needs the dark wrapper, since its white title would not be readable on a
  // white page.
  return (
    <div className={styles.headers}>
      <PageHeader showShadow>{tabs}</PageHeader>
      <PageHeader title="库存管理" height={176} showBottomBorder actions={action}>
        {tabs}
      </PageHeader>
      <PageHeader
        title="南京江宁秣陵街道诚信大道东货运综合服务站二号仓库入库记录"
        actions={action}
        showShadow
      />
      <div className={styles.dark}>
        <PageHeader title="入库记录" titleStyle="white36Bold" background="transparent" />
      </div>
    </div>
  );
}
