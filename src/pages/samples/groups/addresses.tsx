/*
 * Opens the address chooser and the address search with different starting data. The chooser gets
 * a place with coordinates, a place with region names only, or no place at all, so its handling of
 * partial data can be compared.
 */
import type { Samples } from '../groupPage.tsx';

export const title = '选择地址';

const site = { lat: 34.2317, lon: 108.8976 };

export const samples: Samples = {
  站点地址: (page) =>
    page.push('/send_choose_address', {
      navTitle: '站点地址',
      poi: { latLng: site, provinceName: '陕西省', cityName: '西安市', adName: '雁塔区' },
    }),
  北京的站点: (page) =>
    page.push('/send_choose_address', {
      navTitle: '站点地址',
      poi: { provinceName: '北京市', cityName: '市辖区', adName: '朝阳区' },
    }),
  新站点: (page) => page.push('/send_choose_address', { navTitle: '站点地址' }),
  搜索地址: (page) =>
    page.push('/send_search_address', { navTitle: '地址', myLatLng: site, cityName: '', provinceName: '' }),
};
