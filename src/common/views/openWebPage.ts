import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';

export interface WebPage {
  title: string;
  url: string;
}

export function openWebPage({ title, url }: WebPage): void {
  void appNavigator.push('/html_view', { title, url: completeAddress(url) });
}

/** The platform also sends addresses without "https://"; those that begin with "/" lie on the app's own host. */
export const completeAddress = (url: string) => (/^(https?:|\/)/i.test(url) ? url : `https://${url}`);
