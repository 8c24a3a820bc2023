import { observer } from 'mobx-react-lite';
import { flagPreference } from '#common/preferences.ts';
import { openExternalUrl } from '#common/views/openExternalUrl.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { HtmlText } from '#kv_component_library/views/HtmlText.tsx';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import { AgreementController } from './AgreementController.ts';
import type { Agreement } from './api.ts';
import styles from './showAgreementDialog.module.css';

/** Set to true when the user has accepted or declined in such a dialog for the first time on this phone. */
const firstInstall = flagPreference('_firstInstallApp', 'phone');

type Decision = 'accepted' | 'declined';

/**
 * Shows agreements and asks the user to accept them. `first` is the index of the one shown at first. Returns
 * whether the user has accepted.
 */
export async function showAgreementDialog(
  opener: Opener,
  agreements: readonly Agreement[],
  first = 0,
): Promise<boolean> {
  const decision = await showBottomSheetDialog<Decision>(opener, <AgreementDialog />, {
    name: 'AgreementDialog',
    label: '协议',
    height: 824,
    arguments: { agreements, first },
    controllers: [AgreementController],
  });
  if (decision) await firstInstall.save(true);
  return decision === 'accepted';
}

const AgreementDialog = observer(function AgreementDialog() {
  const route = useRoute<Decision>();
  const { agreements, selected, text, select } = useController(AgreementController);
  const titles = agreements.map(({ title }) => title);
  return (
    <div className={styles.dialog}>
      <SegmentTabBar titles={titles} selected={selected} onSelect={select} />
      <div key={selected} className={styles.text}>
        <QueryView of={text}>
          {(html) => (
            <HtmlText
              title={titles[selected] ?? ''}
              html={`<div style="color:#666F83;font-size:14px">${html}</div>`}
              onLink={openExternalUrl}
            />
          )}
        </QueryView>
      </div>
      <div className={styles.buttons}>
        <RoundedTextButton
          label="不同意"
          fill="surface"
          height={100}
          textStyle="primary36"
          onTap={() => route.close('declined')}
        />
        <AgreeButton />
      </div>
    </div>
  );
});

const AgreeButton = observer(function AgreeButton() {
  const route = useRoute<Decision>();
  const { secondsToRead: seconds } = useController(AgreementController);
  return (
    <RoundedTextButton
      label={seconds ? `我已阅读并同意(${seconds}s)` : '我已阅读并同意'}
      fill="button"
      height={100}
      onTap={seconds ? undefined : () => route.close('accepted')}
    />
  );
});
