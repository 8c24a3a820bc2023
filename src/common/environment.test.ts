import { expect, it } from 'vitest';
import { createEnvironment } from './environment.ts';
import type { Host, Settings } from './settings.ts';

const hosts = new Proxy({} as Record<Host, string>, { get: (_, host: string) => `https://${host}` });

it.each([
  [1, 'https://integration/integra-suite/', 'https://im/im'],
  [2, 'https://integration/integra-suite', 'https://im/im'],
  [3, 'https://api', 'https://im'],
  [4, 'https://integration/integra-suite/', 'https://im/im'],
] as const)('uses the right hosts in environment %i', (environment, business, im) => {
  const made = createEnvironment({ environment, hosts } as Settings);
  expect(made.baseUrls['DomainName.businessCenter']).toBe(business);
  expect(made.baseUrls['DomainName.marketCenter']).toBe(made.baseUrls['DomainName.mallCenter']);
  expect(made.baseUrls['DomainName.userCenter']).toBe('https://user/user-center');
  expect(made.baseUrls['DomainName.im']).toBe(im);
});
