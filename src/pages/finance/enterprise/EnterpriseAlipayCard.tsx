import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { readSiteInfo } from '#pages/site/models.ts';
import styles from './EnterpriseAlipayCard.module.css';
import { EnterpriseOnboarding } from './EnterpriseOnboarding.ts';
import { enterpriseAccounts } from './enterpriseAccounts.ts';
import { enterpriseSteps } from './enterpriseSteps.ts';

const labels = { open: '去授权', running: '授权中', done: '已授权' };

/**
 * Guides a site through the steps to receive payments with its company's Alipay account. Only shown if the
 * platform allows it.
 */
export const EnterpriseAlipayCard = observer(function EnterpriseAlipayCard() {
  const route = useRoute();
  const [onboarding] = useState(() => route.run(() => new EnterpriseOnboarding(route)));
  const site = readSiteInfo();
  if (!site?.enterpriseCodeAuthFlag) return null;
  const { isReady, authorisation, agreement, isSubmitted, isFinished } = enterpriseSteps(site);
  if (isFinished) return null;
  const isAuthorised = isReady && authorisation === 'done';
  const { isBusy, invitation, authorise, showInvitation, sign } = onboarding;
  const isInvited = invitation !== null && authorisation !== 'done';
  return (
    <ol className={styles.card}>
      <Step isActive title="站点开通企业账户">
        <p style={textStyle('muted24')}>完成以下2项，约1-3个工作日</p>
        {enterpriseAccounts.map(({ name, use, flag }, initialTab) => (
          <AccountRow
            key={flag}
            name={name}
            use={use}
            isOpened={site[flag]}
            onTap={() => route.push('/enterprise_alipay_tutorial', { initialTab })}
          />
        ))}
      </Step>
      <Step isActive={isReady} title="站点开通支付宝企业码业务">
        <Task
          title="支付宝企业码"
          buttons={
            <>
              {isInvited && <TaskButton label="获取授权链接" onTap={showInvitation} />}
              <TaskButton
                label={isBusy ? labels.running : isInvited ? '重新授权' : labels[authorisation]}
                isSecond={isInvited}
                onTap={
                  isReady && authorisation !== 'done' && !isBusy
                    ? () => authorise(authorisation === 'running')
                    : undefined
                }
              />
            </>
          }
        >
          需先完成<em>「企业支付宝」</em>与<em>「乐企」</em>开通后，方可授权企业码，完成企业注册/认证
        </Task>
      </Step>
      <Step isActive={isAuthorised} title="站点完成支付宝用户协议签约">
        <Task
          title="支付宝资金协议签约"
          buttons={
            <TaskButton
              label={labels[agreement]}
              onTap={isAuthorised && agreement === 'open' ? sign : undefined}
            />
          }
        >
          完成企业注册认证后，需要站点在支付宝页面完成支付宝资金协议签约
        </Task>
      </Step>
      {isSubmitted && <Step isActive>流程已结束，请耐心等待平台协助业务开通</Step>}
    </ol>
  );
});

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

const Task = (props: { title: string; buttons: ReactNode; children: ReactNode }) => (
  <div className={styles.row}>
    <span>
      {props.title}
      <small>{props.children}</small>
    </span>
    <span className={styles.buttons}>{props.buttons}</span>
  </div>
);

interface TaskButtonProps {
  label: string;
  /** If omitted, the button is disabled. */
  onTap: (() => void) | undefined;
  /** Whether there is a more important button next to this one. */
  isSecond?: boolean;
}

const TaskButton = ({ label, onTap, isSecond }: TaskButtonProps) => (
  <RoundedTextButton
    label={label}
    fill={isSecond ? 'white' : 'primary'}
    border="primary"
    height={56}
    textStyle={isSecond ? 'primary26Medium' : 'white26Medium'}
    onTap={onTap}
  />
);
