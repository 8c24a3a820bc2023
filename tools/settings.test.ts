import { afterEach, expect, it, vi } from 'vitest';
import { readSettings } from './settings.ts';

const services = 'FREIGHT INTEGRATION USER CONFIG BFF DATA SETTLEMENT MALL SAAS_USER IM WEB MAP'.split(' ');

afterEach(() => vi.unstubAllEnvs());

it.each([
  { host: 'https://bff.example.com', refusal: undefined },
  { host: 'http://127.0.0.1:8080/bff', refusal: undefined },
  { host: 'bff.example.com', refusal: 'APP_PRODUCTION_BFF_HOST' },
  { host: '/platform/bff', refusal: 'APP_PRODUCTION_BFF_HOST' },
  { host: 'http://localhost.example.com', refusal: 'APP_PRODUCTION_BFF_HOST' },
])('in production, a service at $host: the build names $refusal', ({ host, refusal }) => {
  vi.stubEnv('APP_ENVIRONMENT', '1');
  vi.stubEnv('APP_PRODUCTION_MAP_TILES', 'https://tiles.example.com/{z}/{x}/{y}');
  for (const service of services) vi.stubEnv(`APP_PRODUCTION_${service}_HOST`, 'https://example.com');
  vi.stubEnv('APP_PRODUCTION_BFF_HOST', host);
  if (refusal) expect(() => readSettings(true)).toThrow(refusal);
  else expect(readSettings(true).hosts.bff).toBe(host);
});
