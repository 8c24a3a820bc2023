import { showCloseableCenterDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { copyText } from '#kv_component_library/overlays/copyText.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './showInvitationDialog.module.css';

/** Shows a link that the user has to open on a computer. */
export const showInvitationDialog = (opener: Opener, link: string) =>
  showCloseableCenterDialog(opener, <InvitationDialog link={link} />, {
    name: 'AlipayAuthorizationLinkDialog',
    label: '授权链接',
    width: 606,
    radius: 16,
  });

const InvitationDialog = ({ link }: { link: string }) => (
  <div className={styles.content}>
    <h2 style={textStyle('ink32Semibold')}>
      复制下方链接，
      <br />
      在电脑浏览器打开完成操作
    </h2>
    <p className={styles.link} style={textStyle('muted26')}>
      {link}
    </p>
    <RoundedTextButton label="复制链接" onTap={() => copyText(link)} />
  </div>
);
