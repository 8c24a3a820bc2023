import { enumeration, type ValueOf } from './models/enumeration.ts';
import { type Settings, settings } from './settings.ts';

/**
 * The services of the platform; a request names the one it goes to. `mallCenter` and `marketCenter` are the same one
 * under two names: a new request takes the name that its `api.ts` has already.
 */
export const DomainName = enumeration(
  'DomainName',
  'base',
  'bffCenter',
  'businessCenter',
  'configCenter',
  'dataCenter',
  'im',
  'integrationCenter',
  'mallCenter',
  'mapCenter',
  'marketCenter',
  'sassUser',
  'transactionCenter',
  'userCenter',
  'none',
);
export type DomainName = ValueOf<typeof DomainName>;

interface Environment {
  /** In front of the path; nothing is added or removed where they meet. */
  baseUrls: Record<DomainName, string>;
  webHost: string;
}

export function createEnvironment({
  environment,
  hosts,
}: Pick<Settings, 'environment' | 'hosts'>): Environment {
  const development = environment === 3;
  return {
    baseUrls: {
      [DomainName.base]: hosts.freight,
      [DomainName.bffCenter]: hosts.bff,
      [DomainName.businessCenter]: development
        ? hosts.api
        : // Live paths arrive with two slashes; the service is used to them.
          `${hosts.integration}/integra-suite${environment === 2 ? '' : '/'}`,
      [DomainName.configCenter]: hosts.config,
      [DomainName.dataCenter]: hosts.data,
      [DomainName.im]: development ? hosts.im : `${hosts.im}/im`,
      [DomainName.integrationCenter]: hosts.integration,
      [DomainName.mallCenter]: hosts.mall,
      [DomainName.mapCenter]: hosts.map,
      [DomainName.marketCenter]: hosts.mall,
      [DomainName.sassUser]: `${hosts.saasUser}/pay`,
      [DomainName.transactionCenter]: hosts.settlement,
      [DomainName.userCenter]: `${hosts.user}/user-center`,
      [DomainName.none]: '',
    },
    webHost: hosts.web,
  };
}

export const environment = createEnvironment(settings);
