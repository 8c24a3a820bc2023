/*
 * Holds scripted conversations and replays them through `MessageStore.send` with times in the
 * past. A key that is a driver's name becomes a two-person conversation, and any other key goes to
 * the group. The lines of a conversation must stand oldest first, because the store assigns
 * positions in the order of sending and doesn't sort by time.
 */
import { contractPdf } from '../contractPdf.ts';
import { newId } from '../newId.ts';
import canister from '../pictures/canister.svg?raw';
import { hummedSound } from './hummedSound.ts';
import type { Content, Member, MessageStore } from './MessageStore.ts';

/** A file with the content of its message. */
interface Attachment {
  file: Blob;
  content: Content;
}

/**
 * The time counts back from the moment of the replay, so it decreases from line to line.
 */
type Line = readonly [minutesAgo: number, writer: string, sent: string | Attachment];

const picture = new Blob([canister], { type: 'image/svg+xml' });
const invoiceData = contractPdf([
  ['开票信息', '名称：甘肃志远运输有限公司', '税号：91620100MA7XXXXX0K', '开户行：兰州银行城关支行'],
]);

/**
 * In milliseconds, whereas `hour` and `day` below count minutes: `2 * day + 70` is 2950 minutes.
 */
const minute = 60_000;
const hour = 60;
const day = 24 * hour;

/** A group purchase. Their ids end with the number 7. */
const groupPurchase = { id: 'purchase_7', name: '西安柴油团购群' };

/** Earlier messages between the demo site and the drivers or the group. The site's own lines have the name "站点". */
const earlierChats: Record<string, readonly Line[]> = {
  赵师傅: [
    [2 * day + 70, '赵师傅', '老板，现在柴油什么价？'],
    [2 * day + 66, '站点', '0号柴油挂牌价6.86元，再优惠一毛二。'],
    [2 * day + 65, '赵师傅', '行，我后天过来加满。'],
    [40, '赵师傅', '我到灞桥了，站上排队的车多不多？'],
    [37, '站点', '不多，直接进2号位就行。'],
    [36, '赵师傅', '好嘞👌'],
  ],
  马永强: [
    [day + 3 * hour, '站点', '马师傅，您订的尿素到货了，随时可以来提。'],
    [day + 2 * hour, '马永强', '收到，周末去提。'],
  ],
  高海峰: [
    [5 * day + 20, '高海峰', '车队六台车下周都走你们站，能不能给个协议价？'],
    [5 * day, '站点', '可以的，我先和财务核一下，明天给您回复。'],
  ],
  何志远: [
    [
      40 * day + 60,
      '何志远',
      { file: picture, content: { kind: 'image', width: 240, height: 240, size: picture.size } },
    ],
    [40 * day + 58, '何志远', { file: hummedSound(6), content: { kind: 'sound', seconds: 6 } }],
    [40 * day + 50, '站点', '有货，一桶39.9元。请问发票怎么开？'],
    [
      40 * day + 1,
      '何志远',
      {
        file: new Blob([invoiceData], { type: 'application/pdf' }),
        content: { kind: 'file', name: '开票信息.pdf', size: invoiceData.length },
      },
    ],
    [40 * day, '何志远', '开票信息发您了，麻烦尽快开一下，谢谢！'],
  ],
  [groupPurchase.name]: [
    [3 * day + 90, '郭建军', '本周团购的柴油还能报名吗？'],
    [3 * day + 84, '站点', '可以，今晚八点截止，满50吨再降五分。'],
    [3 * day + 80, '孙鹏飞', '算我两车。'],
  ],
};

/** Adds the earlier messages to the store, marked as read. `addFile` stores a file and returns its id. */
export function recallEarlierChats(
  store: MessageStore,
  site: Member,
  drivers: Member[],
  addFile: (file: Blob) => string,
): void {
  const find = (name: string) => drivers.find((driver) => driver.name === name);
  // The site comes first because `membersOf` reports the first member as the owner.
  store.addGroup(groupPurchase, [site, ...drivers]);
  for (const [name, lines] of Object.entries(earlierChats)) {
    const driver = find(name);
    const conversationWith = (peer: Member) => (driver ? `c2c_${peer.userId}` : `group_${groupPurchase.id}`);
    for (const [minutesAgo, writer, sent] of lines) {
      // "站点" is no driver's name, so those lines fall back to the site.
      const sender = find(writer) ?? site;
      const content =
        typeof sent === 'string'
          ? { kind: 'text', text: sent }
          : { ...sent.content, url: `/platform/api/file/downloadFileById?fileId=${addFile(sent.file)}` };
      const message = { id: newId(), content };
      // The store expects the id from the sender's side: the site addresses the driver, and a
      // driver addresses the site. For the group the argument makes no difference.
      const conversation = conversationWith(sender === site && driver ? driver : site);
      store.send(sender, conversation, message, Date.now() - minutesAgo * minute);
    }
    // Marking comes after all lines, since it covers only what the room holds by then. In the
    // group only the site's messages are marked, so they remain unread for the drivers.
    store.markRead(site, conversationWith(driver ?? site));
    if (driver) store.markRead(driver, conversationWith(site));
  }
}
