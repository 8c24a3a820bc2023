import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { PermissionSettingController } from './PermissionSettingController.ts';
import styles from './PermissionSettingView.module.css';

function PermissionSettingView() {
  const { notices, openSettings } = useController(PermissionSettingController);
  return (
    <>
      <PageHeader title="权限设置" />
      <PageBody className={styles.body}>
        {notices.map(({ title, message }) => (
          <section key={title} className={styles.notice}>
            <h2 style={textStyle('ink32Semibold')}>{title}</h2>
            <p style={textStyle('muted24')}>{message}</p>
          </section>
        ))}
        <RoundedTextButton
          label="前往系统设置"
          fill="white"
          height={96}
          radius={0}
          textStyle="primary32Semibold"
          onTap={openSettings}
        />
      </PageBody>
    </>
  );
}

export default page(PermissionSettingView, [PermissionSettingController]);
