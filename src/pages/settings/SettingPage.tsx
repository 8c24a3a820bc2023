import { confirmLogout } from '#common/session/confirmLogout.ts';
import { PermissionGate } from '#common/views/PermissionGate.tsx';
import type { PageWithoutArguments } from '#kv_component_library/navigation/Pages.ts';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { ArrowMenuRow } from '#kv_ui/ArrowMenuRow.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SettingController, type SettingState } from './SettingController.ts';
import styles from './SettingPage.module.css';

/** Passwords, the cloud speaker, information about the app, and the logout. */
function SettingPage() {
  const route = useRoute();
  const setting = useController(SettingController);
  const { version, cacheSize } = setting;
  const open = (name: PageWithoutArguments) => () => route.push(name);
  return (
    <>
      <PageHeader title="设置" showShadow />
      <PageBody className={styles.rows}>
        <RetryLine of={[setting.own, setting.owner]} />
        <div>
          <StateRow
            title="登录密码"
            state={setting.loginPassword}
            labels={{ set: '已设置', unset: '未设置', unknown: '' }}
            onTap={setting.openLoginPassword}
          />
          <PermissionGate permission="payPwd">
            <StateRow
              title="交易密码"
              state={setting.tradePassword}
              labels={{ set: '已设置', unset: '未设置', unknown: '' }}
              onTap={setting.openTradePassword}
            />
          </PermissionGate>
        </div>
        <StateRow
          title="云喇叭"
          state={setting.cloudSpeaker}
          labels={{ set: '已绑定', unset: '未绑定', unknown: '' }}
          onTap={setting.onCloudSpeakerTap}
        />
        <div>
          <ArrowMenuRow title="注销账号" onTap={open('/account_cancellation_view')} />
          <ArrowMenuRow title="我的协议" onTap={open('/my_contracts_view')} />
          <ArrowMenuRow
            title="关于Vesmo后市场"
            value={version && `V${version}`}
            onTap={open('/about_cargo_owner_view')}
          />
          <ArrowMenuRow title="App权限" onTap={open('/permission_setting_view')} />
          {cacheSize && <ArrowMenuRow title="缓存大小" value={cacheSize} showArrow={false} />}
        </div>
        <RoundedTextButton
          label="退出登录"
          fill="white"
          height={100}
          radius={0}
          textStyle="ink32"
          onTap={() => confirmLogout(route)}
        />
      </PageBody>
    </>
  );
}

interface StateRowProps {
  title: string;
  state: SettingState;
  labels: Record<SettingState, string>;
  onTap: () => void;
}

function StateRow({ title, state, labels, onTap }: StateRowProps) {
  return (
    <ArrowMenuRow
      title={title}
      value={labels[state]}
      valueStyle={state === 'set' ? 'ink28' : 'placeholder28Regular'}
      onTap={onTap}
    />
  );
}

export default page(SettingPage, [SettingController]);
