/*
 * Builds a fixed list of shop goods from short calls, each giving what differs from one article to
 * the next. A helper fills in the usual values, writes the description and lets the last argument
 * replace defaults. The pictures are imported as SVG text, not as addresses, and several goods
 * share the same one. The whole list is built once, when the module loads, so its entries are
 * shared by everyone who imports it.
 */
import bottle from '../pictures/bottle.svg?raw';
import bulb from '../pictures/bulb.svg?raw';
import canister from '../pictures/canister.svg?raw';
import carton from '../pictures/carton.svg?raw';
import drum from '../pictures/drum.svg?raw';
import flask from '../pictures/flask.svg?raw';
import gloves from '../pictures/gloves.svg?raw';
import noodles from '../pictures/noodles.svg?raw';

/**
 * Follows from the helper's result, so a field added there appears here without a second
 * declaration.
 */
export type ShopSeed = ReturnType<typeof seed>;

/**
 * `more` is spread last and therefore wins over the defaults: without it, goods start at a
 * quantity of 1, are ONLINE and have no detail pictures. The description joins the name and the
 * values, so '四季通用玻璃水' with '2L' and '-25℃' begins '四季通用玻璃水，2L，-25℃。'. The order of `values` is
 * not checked here, and a wrong one would also show in that text.
 */
const seed = (
  categoryCode: string,
  /** In the order of the category's specifications. */
  values: string[],
  siteMallGoodsSkuName: string,
  /** `stock` is the initial number. Drivers have bought some since. */
  [unitPrice, unit, stock]: [number, string, number],
  pictures: string[],
  more: { startQuantity?: number; state?: 'OFFLINE'; detailPictures?: string[] } = {},
) => ({
  ...{ categoryCode, values, siteMallGoodsSkuName, unitPrice, unit, stock, pictures },
  startQuantity: 1,
  state: 'ONLINE',
  description: `${siteMallGoodsSkuName}，${values.join('，')}。到店出示核销码即可提货，质量问题7天内包换。`,
  detailPictures: [] as string[],
  ...more,
});

/** Goods of a small shop at a petrol station, the oldest first. */
export const shopSeeds = [
  seed('JCZ', ['10kg', '32.5%'], '蓝鲸车用尿素溶液', [39.9, '桶', 120], [canister, carton], {
    detailPictures: [canister, carton],
  }),
  seed('QJ', ['2L', '-25℃'], '四季通用玻璃水', [12.8, '瓶', 80], [bottle]),
  seed('YL', ['550ml×24瓶'], '秦岭山泉饮用天然水整箱装', [32, '箱', 60], [carton]),
  seed('RHY', ['4L', '15W-40'], '柴油机油', [138, '桶', 36], [drum]),
  seed('FBSP', ['红烧牛肉', '单桶'], '红烧牛肉面', [6.5, '桶', 96], [noodles]),
  seed('JCZ', ['20kg', '32.5%'], '蓝鲸车用尿素溶液大桶装', [72.5, '桶', 48], [canister]),
  seed('LB', ['均码', '棉线'], '加厚耐磨棉线手套', [2.5, '双', 600], [gloves], { startQuantity: 10 }),
  seed('LQY', ['4L', '-35℃'], '长效防冻冷却液', [58, '桶', 40], [canister]),
  seed('YL', ['250ml×24罐'], '维生素能量饮料', [108, '箱', 30], [carton]),
  seed('ZM', ['24V', 'H7 70W'], '重卡前大灯灯泡', [38, '支', 50], [bulb]),
  seed('RYBH', ['1.5L'], '车载不锈钢保温壶', [69, '个', 24], [flask]),
  seed(
    'RHY',
    ['18L', '10W-40'],
    '全合成长效柴油发动机机油 适用国六牵引车、自卸车、搅拌车 10万公里换油周期 到店免费更换',
    [1498, '桶', 16],
    [drum, carton],
  ),
  seed('FBSP', ['老坛酸菜', '12桶装'], '老坛酸菜面整箱', [54, '箱', 20], [carton, noodles]),
  seed('QJ', ['500ml', '0℃'], '泡沫洗车液', [16.8, '瓶', 45], [bottle]),
  seed('LB', ['L', '丁腈'], '丁腈防油手套', [9.9, '双', 100], [gloves]),
  seed('RHY', ['18L', '80W-90'], '重负荷车辆齿轮油', [326, '桶', 12], [drum]),
  seed('YL', ['1L×8瓶'], '冰糖雪梨', [36, '箱', 25], [carton]),
  seed('JCZ', ['散装加注', '32.5%'], '车用尿素现场加注', [2.6, 'kg', 3200], [canister], { startQuantity: 5 }),
  seed('RYBH', ['10包装'], '原木抽纸', [19.9, '提', 40], [carton]),
  seed('RHY', ['1L', '20W-50'], '柴油机油随车装', [36, '瓶', 60], [bottle]),
  seed('FBSP', ['香辣', '单桶'], '香辣牛肉面', [6.5, '桶', 72], [noodles]),
  seed('LB', ['XL', '牛皮'], '牛皮电焊防护手套', [28, '双', 18], [gloves]),
  seed('RYBH', ['均码'], '一次性加厚雨衣', [5, '件', 0], [carton]),
  seed('QJ', ['500ml', '-40℃'], '挡风玻璃除冰剂', [22, '瓶', 36], [bottle], { state: 'OFFLINE' }),
  seed('ZM', ['24V', 'LED 侧标志灯'], '挂车侧标志灯', [8.5, '个', 200], [bulb], { state: 'OFFLINE' }),
  seed('RYBH', ['2L'], '大容量保温水壶', [89, '个', 6], [flask, carton], {
    state: 'OFFLINE',
    detailPictures: [flask],
  }),
  seed('YL', ['4.5L×4桶'], '桶装饮用水', [30, '箱', 15], [carton], { state: 'OFFLINE' }),
];
