import { confirmLogout } from '#common/session/confirmLogout.ts';
import { PermissionGate } from '#common/views/PermissionGate.tsx';
import type { PageWithoutArguments } from '#kv_component_library/navigation/Pages.ts';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { ArrowMenuRow } from '#kv_ui/ArrowMenuRow.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SettingController } from './SettingController.ts';
import styles from './SettingPage.module.css';

/** Passwords, the cloud speaker, what the app says about itself, and the way out. */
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
            isSet={setting.hasLoginPassword}
            words={['已设置', '未设置']}
            onTap={setting.openLoginPassword}
          />
          <PermissionGate permission="payPwd">
            <StateRow
              title="交易密码"
              isSet={setting.hasTradePassword}
              words={['已设置', '未设置']}
              onTap={setting.openTradePassword}
            />
          </PermissionGate>
        </div>
        <StateRow
          title="云喇叭"
          isSet={setting.hasCloudSpeaker}
          words={['已绑定', '未绑定']}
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
  /** Undefined while that isn't known. */
  isSet: boolean | undefined;
  words: readonly [set: string, unset: string];
  onTap: () => void;
}

function StateRow({ title, isSet, words: [set, unset], onTap }: StateRowProps) {
  const value = isSet === undefined ? '' : isSet ? set : unset;
  return (
    <ArrowMenuRow
      title={title}
      value={value}
      valueStyle={isSet ? 'ink28' : 'placeholder28Regular'}
      onTap={onTap}
    />
  );
}

export default page(SettingPage, [SettingController]);
