import type { GroupMember } from '#kv_tencent_im_sdk/MessagingService.ts';

export interface Person {
  userId: string;
  name: string;
}

/** By the name that they have chosen for the group, if any. */
export const personOf = ({ userId, nameCard, name }: GroupMember): Person => ({
  userId,
  name: nameCard.trim() || name.trim() || userId,
});

/** Stands in the text as "@" and the name. Two people may have the same one. */
interface Mention extends Person {
  /** The place of its "@". */
  at: number;
}

/** What the user writes, with the people whom it names in the order in which they stand there. */
export interface TextWithMentions {
  text: string;
  mentions: readonly Mention[];
}

/** A text with the place where the user goes on. */
export interface Edited extends TextWithMentions {
  cursor: number;
}

/**
 * Puts something in place of a part of the text. A mention that loses a character goes as a whole, with the blank
 * behind it; one into which something is written is mere text from then on.
 */
export function replace(before: TextWithMentions, from: number, to: number, inserted: string): Edited {
  const { text, mentions } = before;
  const cutMentions = from < to ? mentions.filter((one) => one.at < to && endOf(one, text) > from) : [];
  const start = Math.min(from, ...cutMentions.map(({ at }) => at));
  const end = Math.max(to, ...cutMentions.map((one) => endOf(one, text)));
  const remaining = mentions.filter(({ at, name }) => at + 1 + name.length <= start || at >= end);
  const shift = inserted.length - (end - start);
  return {
    text: text.slice(0, start) + inserted + text.slice(end),
    mentions: remaining.map((one) => (one.at >= end ? { ...one, at: one.at + shift } : one)),
    cursor: start + inserted.length,
  };
}

function endOf({ at, name }: Mention, text: string): number {
  const end = at + 1 + name.length;
  return text[end] === ' ' ? end + 1 : end;
}

/** Which part of a text the user has replaced, told by what the box holds since and where its cursor stands. */
export function changeOf(before: string, { text, cursor }: { text: string; cursor: number }) {
  let [start, end, tail] = [0, before.length, text.length];
  while (tail > cursor && end > 0 && before[end - 1] === text[tail - 1]) {
    end--;
    tail--;
  }
  while (start < end && start < tail && before[start] === text[start]) start++;
  return { from: start, to: end, inserted: text.slice(start, tail) };
}

/** Names people at the cursor; an "@" before it is the first one's. */
export function insertMentions(before: TextWithMentions, cursor: number, people: readonly Person[]): Edited {
  const start = before.text[cursor - 1] === '@' ? cursor - 1 : cursor;
  const named = people.map(({ name }) => `@${name} `);
  const after = replace(before, start, cursor, named.join(''));
  let at = after.cursor - named.join('').length;
  const mentions = people.map((person, index) => {
    const mention = { ...person, at };
    at += named[index]?.length ?? 0;
    return mention;
  });
  return { ...after, mentions: [...after.mentions, ...mentions].sort((a, b) => a.at - b.at) };
}

/** Deletes what the user takes for one character, however many code points an emoji has. */
export function deleteBefore(before: TextWithMentions, cursor: number): Edited {
  // Browsers take long to make the first one: too long for the app's start.
  const characters = new Intl.Segmenter('zh', { granularity: 'grapheme' });
  const last = [...characters.segment(before.text.slice(0, cursor))].at(-1);
  return replace(before, last?.index ?? 0, cursor, '');
}
