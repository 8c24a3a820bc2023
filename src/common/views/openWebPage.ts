import type { Opener } from '#kv_component_library/navigation/Route.ts';

export interface WebPage {
  title: string;
  url: string;
}

export function openWebPage(opener: Opener, { title, url }: WebPage): void {
  void opener.push('/html_view', { title, url: completeAddress(url) });
}

/** The platform also sends addresses without "https://"; those that begin with "/" lie on the app's own host. */
export const completeAddress = (url: string) => (/^(https?:|\/)/i.test(url) ? url : `https://${url}`);
