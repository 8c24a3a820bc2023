import { expect, it } from 'vitest';
import {
  flag,
  id,
  integer,
  type Kind,
  listOf,
  model,
  nested,
  number,
  required,
  text,
  textOrEmpty,
} from './model.ts';
import { pageOf } from './pageOf.ts';

const Site = model('Site', { siteName: required(text), id, siteLat: number, tags: listOf(text) });
const Owner = model('Owner', { name: text, site: nested(Site) });

it('reads what is declared and writes it back in that order', () => {
  const json = { more: 1, site: { tags: ['LNG'], id: 7, siteName: '高新路' }, name: '王' };
  const owner = Owner.read(json);
  expect(owner).toEqual({ name: '王', site: { siteName: '高新路', id: '7', siteLat: null, tags: ['LNG'] } });
  expect(JSON.stringify(Owner.write(owner))).toBe(
    '{"name":"王","site":{"siteName":"高新路","id":"7","siteLat":null,"tags":["LNG"]}}',
  );
});

it('refuses what is of no use, and says where', () => {
  expect(() => Site.read({ id: 1 })).toThrow('Site.siteName: the value is missing');
  expect(() => Site.read([])).toThrow('Site: an object was expected, not a list');
});

it('keeps what can be read of a record', () => {
  const site = { siteName: '高新路', siteLat: { deg: 34 }, tags: 'LNG' };
  const read = { siteName: '高新路', id: null, siteLat: Number.NaN, tags: null };
  expect(Site.read(site)).toEqual(read);
  expect(Site.read({ ...site, siteLat: 'Infinity' })).toEqual(read);
  expect(listOf(Site).read([site, null, 'x', {}])).toHaveLength(1);
  expect(Owner.read({ name: '王', site: 'none' })).toEqual({ name: '王', site: null });
});

it('takes no list that it cannot read for an empty one', () => {
  const pages = pageOf(Site);
  expect(pages.read({ list: [] }).list).toEqual([]);
  expect(pages.read({ list: [{ siteName: '高新路' }, 'x'] })).toMatchObject({ list: [{}], received: 2 });
  for (const page of [null, {}, { list: null }, { list: {} }, { list: [{}, 'x'] }]) {
    expect(() => pages.read(page)).toThrow();
  }
});

it.each<[string, Kind<unknown>, unknown, unknown]>([
  ['text', text, 12, '12'],
  ['textOrEmpty', textOrEmpty, null, ''],
  ['number', number, '3.5', 3.5],
  ['integer', integer, '12.9', 12],
  ['integer', integer, '0x1f', 31],
  ['flag', flag, 1, true],
  ['flag', flag, undefined, null],
])('%s reads %j', (_name, kind, value, result) => expect(kind.read(value)).toEqual(result));
