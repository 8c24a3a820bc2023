import type { ReactNode } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { SiteInfo } from '#pages/site/models.ts';
import styles from './EnterpriseAlipayCard.module.css';
import { enterpriseSteps } from './enterpriseSteps.ts';

interface EnterpriseAlipayCardProps {
  site: SiteInfo;
  /** Without them the buttons of their steps are off. */
  onAuthorise?: () => void;
  onSign?: () => void;
}

/** Leads a site step by step to being paid through its company's Alipay account. */
export function EnterpriseAlipayCard({ site, onAuthorise, onSign }: EnterpriseAlipayCardProps) {
  const route = useRoute();
  const openTutorial = (initialTab: 0 | 1) => route.push('/enterprise_alipay_tutorial', { initialTab });
  const { isReady, authorisation, agreement, isOver } = enterpriseSteps(site);
  const isAuthorised = isReady && authorisation === 'done';
  return (
    <ol className={styles.card}>
      <Step isActive title="站点开通企业账户">
        <p style={textStyle('muted24')}>完成以下2项，约1-3个工作日</p>
        <AccountRow
          name="企业支付宝"
          use="用于企业收付款与资金归集"
          isOpened={site.alipayEnterpriseOpenFlag}
          onTap={() => openTutorial(0)}
        />
        <AccountRow
          name="乐企"
          use="税务直连，支持数电发票开具"
          isOpened={site.leqiOpenFlag}
          onTap={() => openTutorial(1)}
        />
      </Step>
      <Step isActive={isReady} title="站点开通支付宝企业码业务">
        <Task
          title="支付宝企业码"
          label={{ open: '去授权', running: '授权中', done: '已授权' }[authorisation]}
          onTap={isReady && authorisation === 'open' ? onAuthorise : undefined}
        >
          需先完成<em>「企业支付宝」</em>与<em>「乐企」</em>开通后，方可授权企业码，完成企业注册/认证
        </Task>
      </Step>
      <Step isActive={isAuthorised} title="站点完成支付宝用户协议签约">
        <Task
          title="支付宝资金协议签约"
          label={{ open: '去授权', running: '授权中', done: '已授权' }[agreement]}
          onTap={isAuthorised && agreement === 'open' ? onSign : undefined}
        >
          完成企业注册认证后，需要站点在支付宝页面完成支付宝资金协议签约
        </Task>
      </Step>
      {isOver && <Step isActive>流程已结束，请耐心等待平台协助业务开通</Step>}
    </ol>
  );
}

const Step = (props: { isActive: boolean; title?: string; children: ReactNode }) => (
  <li className={props.isActive ? styles.active : undefined}>
    {props.title && (
      <h3 style={textStyle(props.isActive ? 'ink28Semibold' : 'hint28Semibold')}>{props.title}</h3>
    )}
    {props.children}
  </li>
);

interface AccountRowProps {
  name: string;
  use: string;
  isOpened: boolean | null;
  onTap: () => void;
}

const AccountRow = ({ name, use, isOpened, onTap }: AccountRowProps) => (
  <button type="button" className={styles.row} onClick={onTap}>
    <span>
      {name}
      <small>{use}</small>
    </span>
    <span style={textStyle(isOpened ? 'green26' : 'primary26')}>{isOpened ? '已开通' : '未开通'}</span>
  </button>
);

interface TaskProps {
  title: string;
  label: string;
  onTap: (() => void) | undefined;
  children: ReactNode;
}

const Task = ({ title, label, onTap, children }: TaskProps) => (
  <div className={styles.row}>
    <span>
      {title}
      <small>{children}</small>
    </span>
    <RoundedTextButton
      className={styles.button}
      label={label}
      fill="primary"
      height={56}
      textStyle="white26Medium"
      onTap={onTap}
    />
  </div>
);
