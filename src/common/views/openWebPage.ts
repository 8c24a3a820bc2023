import type { Opener } from '#kv_component_library/navigation/Route.ts';

export interface WebPage {
  title: string;
  /** Never empty: without an address there is no link to tap. */
  url: string;
}

export function openWebPage(opener: Opener, { title, url }: WebPage): void {
  void opener.push('/html_view', { title, url: completeAddress(url) });
}

/** Opens a whole page that a service has sent as text, such as a form to be signed at a payment provider. */
export const openServicePage = (opener: Opener, page: { title: string; html: string }) =>
  opener.push('/html_view', page);

/** The platform also sends addresses without "https://"; those that begin with "/" lie on the app's own host. */
export const completeAddress = (url: string) => (/^(https?:|\/)/i.test(url) ? url : `https://${url}`);
