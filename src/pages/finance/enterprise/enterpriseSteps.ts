import type { SiteInfo } from '#pages/site/models.ts';

const phases = ['AUTH', 'SIGN', 'INLET', 'ACCOUNT_BOOK'];

/** How far a site has come with the enterprise code. */
export function enterpriseSteps(site: SiteInfo) {
  // Names the present phase and its outcome: "SIGN_FAIL".
  const status = site.enterpriseCodeStatus?.trim().toUpperCase() ?? '';
  const [, phase = '', outcome] = /^(.+)_(PROCESSING|SUCCESS|FAIL)$/.exec(status) ?? [];
  const reached = phases.indexOf(phase);
  const stateOf = (step: number) => {
    if (reached > step || (reached === step && outcome === 'SUCCESS')) return 'done';
    return reached === step && outcome === 'PROCESSING' ? 'running' : 'open';
  };
  return {
    /** Both accounts that all else needs. */
    isReady: site.alipayEnterpriseOpenFlag === true && site.leqiOpenFlag === true,
    authorisation: stateOf(0),
    agreement: stateOf(1),
    /** Only the platform has something left to do. */
    isSubmitted: reached > 1,
    /** Nobody has. */
    isFinished: stateOf(3) === 'done',
  } as const;
}
