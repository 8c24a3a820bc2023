/*
 * Checks which addresses a production build accepts for a service, by setting environment
 * variables, which take precedence over .env.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { readSettings } from './settings.ts';

/**
 * API isn't in this list because only development reads its host.
 */
const services = 'FREIGHT INTEGRATION USER CONFIG BFF DATA SETTLEMENT MALL SAAS_USER IM WEB MAP'.split(' ');

afterEach(() => vi.unstubAllEnvs());

it.each([
  { host: 'https://bff.example.com', missing: undefined },
  { host: 'http://127.0.0.1:8080/bff', missing: undefined },
  { host: 'bff.example.com', missing: 'APP_PRODUCTION_BFF_HOST' },
  { host: '/platform/bff', missing: 'APP_PRODUCTION_BFF_HOST' },
  { host: 'http://localhost.example.com', missing: 'APP_PRODUCTION_BFF_HOST' },
])('with a production service at $host, the build reports $missing', ({ host, missing }) => {
  vi.stubEnv('APP_ENVIRONMENT', '1');
  vi.stubEnv('APP_PRODUCTION_MAP_TILES', 'https://tiles.example.com/{z}/{x}/{y}');
  for (const service of services) vi.stubEnv(`APP_PRODUCTION_${service}_HOST`, 'https://example.com');
  // Must follow the loop, which gives this service a valid address, too. In the failing cases the
  // variable isn't empty, but its address is rejected.
  vi.stubEnv('APP_PRODUCTION_BFF_HOST', host);
  if (missing) expect(() => readSettings(true)).toThrow(missing);
  else expect(readSettings(true).hosts.bff).toBe(host);
});
