import { useState } from 'react';
import successIcon from '#assets/images/other/ic_radio_sel_blue.webp';
import { PermissionGate } from '#common/views/PermissionGate.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { showDropdown } from '#kv_component_library/popups/showDropdown.tsx';
import { ActionButtonBar } from '#kv_ui/ActionButtonBar.tsx';
import { FrostedPanel } from '#kv_ui/FrostedPanel.tsx';
import { PriceText } from '#kv_ui/PriceText.tsx';
import { RadioIcon } from '#kv_ui/RadioIcon.tsx';
import { RedDotBadge } from '#kv_ui/RedDotBadge.tsx';
import { ScanLine } from '#kv_ui/ScanLine.tsx';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import { StatusTimeline } from '#kv_ui/StatusTimeline.tsx';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './small.module.css';

export const title = '小组件';

export default function SmallViews() {
  const route = useRoute();
  const [tab, setTab] = useState(0);
  const showChoices = (below: Element) => showDropdown(route, '选项', { label: '选项', below });
  return (
    <div className={styles.views}>
      <SegmentTabBar titles={['用户注册与服务协议', '隐私政策']} selected={tab} onSelect={setTab} />
      <SegmentTabBar
        titles={['能源类', '供应链商品', '商铺商品']}
        selected={tab}
        onSelect={setTab}
        look="underlined"
      />
      <ActionButtonBar
        items={[
          { label: '全部货主', choose: showChoices },
          { label: '江苏省南京市江宁区-安徽省合肥市肥东县', choose: showChoices },
        ]}
      />
      <p className={styles.row}>
        <TagLabel text="柴油" textStyle="primary24" />
        <TagLabel text="账户通知" textStyle="gold24" />
        <TagLabel text="限时购" textStyle="danger24" isOutlined />
        <RedDotBadge count={3} />
        <PermissionGate permission="staff">仅主账号可见</PermissionGate>
      </p>
      <p className={styles.row}>
        <PriceText amount={1234.5} suffix="/L" />
        <PriceText amount={5} textStyle="orange36Bold" integerStyle="orange56Bold" />
        <PriceText amount={0.07} symbol="仓储服务费¥" textStyle="secondary26" integerStyle="secondary26" />
      </p>
      <p className={styles.row}>
        <span style={textStyle('orange56Roboto')}>¥1,234.50</span>
        <span style={textStyle('ink32Roboto')}>7.35/L 0#柴油</span>
      </p>
      <StatusTimeline
        dotColour="hint"
        steps={[
          { title: '发起提现', subtitle: '2024-03-05 08:07:09' },
          { title: '处理中', subtitle: '预计2小时内到账', subtitleStyle: 'orange24' },
          { title: '到账', titleStyle: 'green28', subtitle: '2024-03-05 10:00:00', icon: successIcon },
        ]}
      />
      <div className={styles.scene}>
        <ScanLine />
        <FrostedPanel blur={5} className={styles.glass}>
          扫描框和磨砂面板
          {(['blue', 'white', 'circular'] as const).map((look) => (
            <span key={look} className={styles.row}>
              <RadioIcon checked look={look} />
              <RadioIcon checked={false} look={look} />
            </span>
          ))}
        </FrostedPanel>
      </div>
    </div>
  );
}
