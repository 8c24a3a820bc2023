import { enumeration, type ValueOf } from './models/enumeration.ts';
import { type Settings, settings } from './settings.ts';

/**
 * The platform's services. Each request names the service to which it is sent. `mallCenter` and
 * `marketCenter` are the same service; use the name that the `api.ts` already uses.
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
  /** Put before the path without adding or removing slashes. */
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
        : // In live environments, the URLs then contain two slashes, and the service accepts that.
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
