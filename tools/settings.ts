/*
 * Turns variables that start with `APP_` into the settings object of the app. APP_ENVIRONMENT
 * selects the group of variables from which the hosts come. While the object is being built, the
 * helpers note empty values and rejected addresses in two lists. Only a build then throws because
 * of them, so in other runs such values end up in the result.
 */
import { readFileSync } from 'node:fs';
import { loadEnv } from 'vite';
import type { Host, Settings } from '../src/common/settings.ts';

/**
 * The names are part of the variable names: with APP_ENVIRONMENT=2, the host of `user` comes from
 * APP_TEST_USER_HOST.
 */
const environments = { 1: 'PRODUCTION', 2: 'TEST', 3: 'DEVELOPMENT', 4: 'PRERELEASE' } as const;

/** Plain http is only safe for this machine. */
const safeAddress = /^https:\/\/|^http:\/\/(localhost|127\.0\.0\.1|\[::1\])([:/]|$)/;

/**
 * Reads .env and the environment variables. Throws if a host is missing, so that the build fails instead of
 * the app.
 */
export function readSettings(building: boolean): Settings {
  const env = loadEnv('', process.cwd(), 'APP_');
  const environment = Number(env.APP_ENVIRONMENT) as Settings['environment'];
  const name = environments[environment];
  // Also catches a missing or non-numeric value, which becomes NaN. This check applies outside
  // builds, too, because no host could be looked up without a name.
  if (!name)
    throw new Error(`APP_ENVIRONMENT is "${env.APP_ENVIRONMENT}". Set it to 1, 2, 3 or 4 (see .env).`);

  const missing: string[] = [];
  // Treats an unset variable like an empty one. Collecting the keys lets one error name them all.
  const read = (key: string) => {
    const value = env[key] ?? '';
    if (!value) missing.push(key);
    return value;
  };
  /** Passwords would be sent unencrypted or, without a scheme, to the app's own host. */
  const unsafe: string[] = [];
  const address = (key: string) => {
    const value = read(key);
    // Development may use any address. An empty one is already in `missing`.
    if (environment !== 3 && value && !safeAddress.test(value)) unsafe.push(key);
    return value;
  };
  const host = (key: string, owner: string = name) => address(`APP_${owner}_${key}_HOST`);
  // Prerelease uses the production hosts for two services, so it reads APP_PRODUCTION_DATA_HOST
  // instead of APP_PRERELEASE_DATA_HOST.
  const sharedWithProduction = environment === 4 ? environments[1] : name;
  const hosts: Record<Host, string> = {
    freight: host('FREIGHT'),
    // The file and SMS service has its own host only in development.
    api: environment === 3 ? host('API') : '',
    integration: host('INTEGRATION'),
    user: host('USER'),
    config: host('CONFIG'),
    bff: host('BFF'),
    data: host('DATA', sharedWithProduction),
    settlement: host('SETTLEMENT'),
    mall: host('MALL'),
    saasUser: host('SAAS_USER', sharedWithProduction),
    im: host('IM'),
    web: host('WEB'),
    map: host('MAP'),
  };
  const settings: Settings = {
    environment,
    version: JSON.parse(readFileSync('package.json', 'utf8')).version,
    hosts,
    mapTiles: address(`APP_${name}_MAP_TILES`),
    businessAppId: read('APP_BUSINESS_APP_ID'),
    userAppId: read('APP_USER_APP_ID'),
    scenesId: read('APP_SCENES_ID'),
    bizRoleId: read('APP_BIZ_ROLE_ID'),
    tenantId: Number(read('APP_TENANT_ID')),
    scope: Number(read('APP_SCOPE')),
    crashReportId: read('APP_CRASH_REPORT_ID'),
    hotline: read('APP_HOTLINE'),
    icpNumber: read('APP_ICP_NUMBER'),
    icpQueryUrl: read('APP_ICP_QUERY_URL'),
    oneTapKey: read('APP_ONE_TAP_KEY'),
    wechatId: read('APP_WECHAT_ID'),
    imAppId: Number(read(environment === 3 ? 'APP_DEVELOPMENT_IM_APP_ID' : 'APP_IM_APP_ID')),
    imUserSuffix: read('APP_IM_USER_SUFFIX'),
    customerServiceImAccountId: read('APP_CUSTOMER_SERVICE_IM_ACCOUNT_ID'),
    reviewAccount: read('APP_REVIEW_ACCOUNT'),
    webFolder: read('APP_WEB_FOLDER'),
  };
  // Must come after the object is complete, because reading the values fills both lists.
  if (building && missing.length > 0) {
    throw new Error(`These settings are empty. Set them in .env: ${missing.join(', ')}`);
  }
  if (building && unsafe.length > 0) {
    throw new Error(`These URLs must start with https://. Change them in .env: ${unsafe.join(', ')}`);
  }
  return settings;
}
