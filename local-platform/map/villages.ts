import { distance, isInside, readSpot, type Spot } from './geometry.ts';
import { areas, ways } from './land.ts';

const surnames =
  '王李张刘陈杨赵黄周吴徐孙马朱胡郭何高林罗郑梁谢宋唐许韩冯邓曹彭曾肖田董潘袁蔡蒋余杜叶程魏苏吕丁任沈姚卢姜崔钟谭陆范汪廖金贾韦夏付方邹熊白孟秦邱江尹薛闫段雷侯龙史陶黎贺顾毛郝龚邵万钱严武戴莫孔常汤';
const endings = '村庄堡寨湾坡营沟桥巷店滩塬';
const names = [...endings].flatMap((ending) => [...surnames].map((surname) => `${surname}家${ending}`));

/** The area around the towns, divided into squares of 3 km. Each can contain a village. */
const squares = Array.from({ length: 50 * 30 }, (_, i) => [i % 50, Math.floor(i / 50)] as const);
const corner = readSpot('108.1,34.76');

/** Returns a pseudo-random position in the square. */
function spotIn(column: number, row: number): Spot {
  const luck = (kind: number) => Math.abs(Math.sin(column * 127 + row * 311 + kind) * 10_000) % 0.7;
  return { x: corner.x + (column + luck(1)) * 3000, y: corner.y + (row + luck(2)) * 3000 };
}

const rivers = ways.filter(({ kind }) => kind === 'river').flatMap(({ line }) => line);
const isFree = (spot: Spot) =>
  !areas.some(({ line }) => isInside(spot, line)) && rivers.every((water) => distance(water, spot) > 600);

/** Each village has a lane to two of its neighbours. */
export const villages = squares
  .filter((square) => isFree(spotIn(...square)))
  .map(([column, row], i) => {
    const spot = spotIn(column, row);
    const side = (column + row) % 3 ? 1 : -1;
    const lane = [spotIn(column + side, row), spot, spotIn(column, row + side)];
    const path = `M${lane.map(({ x, y }) => `${x} ${y}`).join('L')}`;
    return { name: names[(i * 313) % names.length] ?? '', spot, path };
  });
