import { routes as maintenance } from '#common/maintenance/routes.ts';
import { routes as common } from '#common/views/routes.ts';
import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';
import { routes as account } from '#pages/account/routes.ts';
import { routes as addresses } from '#pages/addresses/routes.ts';
import { routes as finance } from '#pages/finance/routes.ts';
import { routes as goods } from '#pages/goods/routes.ts';
import { routes as home } from '#pages/home/routes.ts';
import { routes as marketing } from '#pages/marketing/routes.ts';
import { routes as messages } from '#pages/messages/routes.ts';
import { routes as orders } from '#pages/orders/routes.ts';
import { routes as samples } from '#pages/samples/routes.ts';
import { routes as security } from '#pages/security/routes.ts';
import { routes as settings } from '#pages/settings/routes.ts';
import { routes as site } from '#pages/site/routes.ts';
import { routes as staff } from '#pages/staff/routes.ts';
import { routes as writeOff } from '#pages/writeOff/routes.ts';
import { routes as chats } from '#vesmo_tencent_im_ui/routes.ts';
import { withAppFonts } from './fonts.ts';
import SplashPage from './splash/SplashPage.tsx';

const tab = (name: '/home' | '/chain_order' | '/mine') => async (): LazyPage => ({
  default: (await import('./main/MainPage.tsx')).tabPage(name),
});

/** All pages of the app: the main pages, followed by those that each area declares. */
export const routeTable = {
  '/splash': async (): LazyPage => ({ default: SplashPage }),
  '/main': (): LazyPage => withAppFonts(() => import('./main/MainPage.tsx')),
  '/home': tab('/home'),
  '/chain_order': tab('/chain_order'),
  '/mine': tab('/mine'),
  ...maintenance,
  ...common,
  ...account,
  ...addresses,
  ...finance,
  ...goods,
  ...home,
  ...marketing,
  ...messages,
  ...chats,
  ...orders,
  ...samples,
  ...security,
  ...settings,
  ...site,
  ...staff,
  ...writeOff,
};

type Table = typeof routeTable;
type Samples = typeof samples;
declare module '#kv_component_library/navigation/Pages.ts' {
  interface Pages extends Table, Samples {}
}
