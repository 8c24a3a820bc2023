import { expect, it } from 'vitest';
import { looseFlag, looseInteger, looseNumber, looseText } from './lenient.ts';
import { flag, id, integer, type Kind, listOf, model, nested, number, required, text } from './model.ts';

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

it.each([
  [{ site: {} }, 'Owner.site: Site.siteName: the value is missing'],
  [
    { site: { siteName: '', siteLat: '34.2' } },
    'Owner.site: Site.siteLat: a number was expected, not a string',
  ],
  [{ site: { siteName: '', tags: 'LNG' } }, 'Owner.site: Site.tags: a list was expected, not a string'],
  [[], 'Owner: an object was expected, not a list'],
])('refuses %j and says where', (json, message) => {
  expect(() => Owner.read(json)).toThrow(message);
});

it.each<[string, Kind<unknown>, unknown, unknown]>([
  ['integer', integer, 3, 3],
  ['flag', flag, undefined, null],
  ['looseText', looseText, 12, '12'],
  ['looseText', looseText, null, ''],
  ['looseInteger', looseInteger, '12.9', 12],
  ['looseInteger', looseInteger, '0x1f', 31],
  ['looseInteger', looseInteger, '', null],
  ['looseNumber', looseNumber, '3.5', 3.5],
  ['looseNumber', looseNumber, 'many', null],
  ['looseFlag', looseFlag, 1, true],
])('%s reads %j', (_name, kind, value, result) => expect(kind.read(value)).toEqual(result));
