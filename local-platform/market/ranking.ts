import type { Site } from '../areas/sites.ts';

/** Which sites have written off the most; what the demo site sells today comes on top of its figure. */
export const ranking = (demoSite: Pick<Site, 'siteName' | 'pictureFirst'>, soldToday: number) =>
  [
    { distributionName: '西安国际港务区重卡能源综合服务站', sold: 486_300, rankFluctuation: 0 },
    {
      distributionName: demoSite.siteName,
      sold: 452_100 + Math.round(soldToday),
      rankFluctuation: 2,
      img: demoSite.pictureFirst,
    },
    { distributionName: '泾渭物流园能源站', sold: 398_750, rankFluctuation: -1 },
  ].map(({ distributionName, sold, rankFluctuation, img = '' }, index) => ({
    distributionName,
    goodsNumTotal: String(sold),
    goodsNumTotalRank: index + 1,
    rankFluctuation,
    img,
  }));
