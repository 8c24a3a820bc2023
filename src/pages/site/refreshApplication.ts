import { isLoggedIn } from '#common/session/loginState.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { refreshAccounts } from '#pages/account/api.ts';
import { fetchSiteEstablishApply } from './api.ts';
import { pageOfApplication, type SiteEstablishApply } from './models.ts';

/**
 * Reads the application anew and goes where its state belongs. A read that failed approves nothing: the user
 * stays.
 */
export function refreshApplication(): Promise<SiteEstablishApply | null | undefined> {
  return runWithLoading(async () => {
    const apply = await fetchSiteEstablishApply();
    const page = pageOfApplication(apply);
    if (page) {
      await appNavigator.replaceAllUnlessCurrent(page, { apply });
    } else if (apply !== undefined) {
      await refreshAccounts();
      // The user may have signed out while this took its time.
      if (!isLoggedIn()) return undefined;
      await appNavigator.replaceAll('/main');
    }
    return apply;
  });
}
