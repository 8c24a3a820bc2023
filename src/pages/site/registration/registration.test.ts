import { expect, test } from 'vitest';
import { SiteEstablishApply } from '../models.ts';
import {
  applicationOf,
  isStored,
  placeText,
  type Registration,
  registrationFault,
  registrationOf,
} from './registration.ts';

/** A rejected application, as the service returns it. */
const stored = {
  state: 'REJECTED',
  urlBusinessLicense: '11',
  enterpriseName: '西安顺达汽车服务有限公司',
  enterpriseCreditCode: '91610100MA6TXU4K2P',
  urlIdCardBack: '12',
  urlIdCardFace: '13',
  legalName: '张建国',
  legalNum: '61010219880808123X',
  pictureFirst: '14',
  siteName: '顺达加油站',
  categoryList: [{ id: '5', categoryName: '柴油' }],
  provinceName: '江苏省',
  cityName: '苏州市',
  district: '虎丘区',
  address: '长江路8号',
  siteLat: 31.3,
  siteLon: '120.5',
  contactName: '张建国',
  contactPhone: '13800000009',
};
const rejected = (change: object = {}) => registrationOf(SiteEstablishApply.read({ ...stored, ...change }));

test.each<[Partial<Registration>, string | undefined]>([
  [{}, undefined],
  [{ urlBusinessLicense: '', legalName: '' }, '请上传企业营业执照照片'],
  [{ urlIdCardBack: '', urlIdCardFace: '' }, '请上传身份证国徽面照片'],
  [{ urlIdCardFace: '' }, '请上传身份证人像面照片'],
  [{ legalName: 'Zhang' }, '法人姓名格式错误，请重新填写'],
  [{ legalName: '买买提·艾力' }, undefined],
  [{ legalNum: '61010219881308123X' }, '法人身份证格式错误，请重新填写'],
  [{ legalNum: '610102198808081234X' }, '法人身份证格式错误，请重新填写'],
  [{ pictureFirst: '' }, '请上传站点照片'],
  [{ siteName: ' ' }, '请输入站点名称'],
  [{ categories: [] }, '请选择供应品类'],
  [{ place: null }, '请选择站点地址'],
  [{ contactName: '', contactPhone: '' }, '请输入站点联系人'],
  [{ contactPhone: '' }, '请输入联系电话'],
  [{ contactPhone: '02988886666' }, '联系电话格式错误，请重新填写'],
])('checks an application with %o: %s', (change, message) => {
  expect(registrationFault({ ...rejected(), ...change })?.message).toBe(message);
});

test.each([
  [{ urlBusinessLicense: null }, '请上传企业营业执照照片'],
  [{ pictureFirst: 'null' }, '请上传站点照片'],
  [{ siteLat: 'unknown' }, '请选择站点地址'],
  [{ siteLat: 0, siteLon: 0 }, '请选择站点地址'],
  [{ legalNum: '61010219880808123x' }, undefined],
])('checks a rejected application with %o: %s', (change, message) => {
  expect(registrationFault(rejected(change))?.message).toBe(message);
});

test('sends an unchanged rejected application as it was', () => {
  const { state, categoryList, ...entered } = stored;
  expect(applicationOf(rejected())).toMatchObject({
    ...entered,
    siteLon: 120.5,
    categoryIds: '5',
    region: '江苏省苏州市虎丘区',
  });
});

const [diesel, tyres] = [{ id: '5' }, { id: '6' }];
test.each([
  [{ categoryList: [tyres, diesel], legalNum: '610***********123X', contactPhone: '138****0009' }, true],
  [{ siteName: '顺达加油站 ', categoryList: null, categoryIds: null, pictureFirst: null }, true],
  [{ categoryList: [diesel] }, false],
  [{ urlBusinessLicense: '15' }, false],
  [{ siteName: '顺达油站' }, false],
])('recognises a stored application with %o: %s', (change, isSame) => {
  const apply = SiteEstablishApply.read({ ...stored, state: 'ADDITIONAL_PROFILE', ...change });
  expect(isStored(rejected({ categoryList: [diesel, tyres] }), apply)).toBe(isSame);
});

test('sends only the street as address, and names a municipality once', () => {
  const stored = rejected({
    provinceName: '北京市',
    cityName: '北京市',
    district: '朝阳区',
    address: '建国路',
  });
  const place = stored.place && { ...stored.place, title: '大望桥' };
  expect(placeText(place)).toBe('北京市建国路 大望桥');
  expect(applicationOf({ ...stored, place })).toMatchObject({
    region: '北京市朝阳区',
    address: '建国路',
  });
});
