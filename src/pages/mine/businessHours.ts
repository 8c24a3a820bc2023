import type { SiteDetail } from '#pages/site/models.ts';

/** Formats the site's opening hours. Returns "" if they are unknown. */
export function businessHours(site: SiteDetail | null | undefined): string {
  if (site?.useTwentyFourHour) return '24小时营业';
  if (!site?.businessStartTime || !site.businessEndTime) return '';
  return `${site.businessStartTime} - ${site.businessEndTime}营业`;
}
