import { expect, it } from 'vitest';
import {
  type Codec,
  flag,
  id,
  integer,
  listOf,
  model,
  nullable,
  number,
  required,
  text,
  textOrEmpty,
} from './model.ts';
import { pageOf } from './pageOf.ts';

const Site = model('Site', { siteName: required(text), id, siteLat: number, tags: listOf(text) });
const Owner = model('Owner', { name: text, site: nullable(Site) });

it('reads the declared fields, and writes them in the same order', () => {
  const json = { more: 1, site: { tags: ['LNG'], id: 7, siteName: '高新路' }, name: '王' };
  const owner = Owner.read(json);
  expect(owner).toEqual({ name: '王', site: { siteName: '高新路', id: '7', siteLat: null, tags: ['LNG'] } });
  expect(JSON.stringify(Owner.write(owner))).toBe(
    '{"name":"王","site":{"siteName":"高新路","id":"7","siteLat":null,"tags":["LNG"]}}',
  );
});

it('rejects a record without a required field, and names the field', () => {
  expect(() => Site.read({ id: 1 })).toThrow('Site.siteName: the value is missing');
  expect(() => Site.read([])).toThrow('Site: an object was expected, not a list');
});

it('keeps the readable fields of a record', () => {
  const site = { siteName: '高新路', siteLat: { deg: 34 }, tags: 'LNG' };
  const read = { siteName: '高新路', id: null, siteLat: Number.NaN, tags: [] };
  expect(Site.read(site)).toEqual(read);
  expect(Site.read({ ...site, siteLat: 'Infinity' })).toEqual(read);
  expect(listOf(Site).read([site, null, 'x', {}])).toHaveLength(1);
  expect(Owner.read({ name: '王', site: 'none' })).toEqual({ name: '王', site: null });
});

const site = { siteName: '高新路' };
const behindTheLast = { total: '25', pageNum: 4, pageSize: 10, pages: 3 };

it.each<[what: string, list: unknown, length: number | null]>([
  ['a list', [site, site], 2],
  ['a list with an invalid entry', [site, 'x'], 1],
  ['an empty list', [], 0],
  ['null', null, 0],
  ['undefined', undefined, 0],
  ['an object', {}, null],
  ['a text', '高新路', null],
  ['only invalid entries', [{}, 'x'], null],
])('reads or rejects %s as a list, also in a page', (_, list, length) => {
  const readers = [() => listOf(Site).read(list), () => pageOf(Site).read({ list }).list];
  for (const read of readers) {
    if (length === null) expect(read).toThrow();
    else expect(read()).toHaveLength(length);
  }
});

it.each<[page: unknown, received: number | null]>([
  [{ list: [site, 'x'] }, 2],
  [null, 0],
  [{ total: '0', pages: 1 }, 0],
  [{ list: null, ...behindTheLast }, 0],
  [{ list: null, ...behindTheLast, pageNum: 3 }, null],
  [{ total: 3 }, null],
  [{ pages: 2 }, null],
  [[site], null],
])('counts the entries of a page, or rejects it: %j', (page, received) => {
  const read = () => pageOf(Site).read(page).received;
  if (received === null) expect(read).toThrow();
  else expect(read()).toBe(received);
});

it.each<[string, Codec<unknown>, unknown, unknown]>([
  ['text', text, 12, '12'],
  ['textOrEmpty', textOrEmpty, null, ''],
  ['number', number, '3.5', 3.5],
  ['integer', integer, '12.9', 12],
  ['integer', integer, '0x1f', 31],
  ['flag', flag, 1, true],
  ['flag', flag, undefined, null],
])('reads a value as %s', (_name, kind, value, result) => expect(kind.read(value)).toEqual(result));
