import type { Opener } from '#kv_component_library/navigation/Route.ts';

export interface WebPage {
  title: string;
  /** Never "". If there is no URL, don't show a link. */
  url: string;
}

export function openWebPage(opener: Opener, { title, url }: WebPage): void {
  void opener.push('/html_view', { title, url: completeAddress(url) });
}

/** Opens a page that a service has sent as HTML, such as a form of a payment provider. */
export const openServicePage = (opener: Opener, page: { title: string; html: string }) =>
  opener.push('/html_view', page);

/**
 * Adds "https://" if it is missing, because the platform sometimes omits it. URLs that start with "/" are on
 * the app's own host.
 */
export const completeAddress = (url: string) => (/^(https?:|\/)/i.test(url) ? url : `https://${url}`);
