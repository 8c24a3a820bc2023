import type { SiteInfo } from '#pages/site/models.ts';

const phases = ['AUTH', 'SIGN', 'INLET', 'ACCOUNT_BOOK'];

/** Returns the site's progress with the enterprise code. */
export function enterpriseSteps(site: SiteInfo) {
  // The status consists of the current phase and its outcome, such as "SIGN_FAIL".
  const status = site.enterpriseCodeStatus?.trim().toUpperCase() ?? '';
  const [, phase = '', outcome] = /^(.+)_(PROCESSING|SUCCESS|FAIL)$/.exec(status) ?? [];
  const reached = phases.indexOf(phase);
  const stateOf = (step: number) => {
    if (reached > step || (reached === step && outcome === 'SUCCESS')) return 'done';
    return reached === step && outcome === 'PROCESSING' ? 'running' : 'open';
  };
  return {
    /** Whether both required accounts are open. */
    isReady: site.alipayEnterpriseOpenFlag === true && site.leqiOpenFlag === true,
    authorisation: stateOf(0),
    agreement: stateOf(1),
    /** Whether only the platform has something left to do. */
    isSubmitted: reached > 1,
    /** Whether all steps are done. */
    isFinished: stateOf(3) === 'done',
  } as const;
}
