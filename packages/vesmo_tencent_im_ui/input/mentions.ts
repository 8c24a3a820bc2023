import type { GroupMember } from '#kv_tencent_im_sdk/MessagingService.ts';

export interface Person {
  userId: string;
  name: string;
}

/** Uses the name that the member has chosen for the group, if there is one. */
export const personOf = ({ userId, nameCard, name }: GroupMember): Person => ({
  userId,
  name: nameCard.trim() || name.trim() || userId,
});

/** A person mentioned in the text as "@" and their name. Two people may have the same name. */
interface Mention extends Person {
  /** The index of the "@" in the text. */
  at: number;
}

/** Text with the mentioned people, in the order of the text. */
export interface TextWithMentions {
  text: string;
  mentions: readonly Mention[];
}

/** Text with the cursor position after an edit. */
export interface Edited extends TextWithMentions {
  cursor: number;
}

/**
 * Replaces a part of the text. If a mention loses a character, it is removed completely, including the space
 * after it. If something is inserted into a mention, it becomes normal text.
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

/**
 * Finds out which part of the text the user has replaced, by comparing it with the new text and its cursor
 * position.
 */
export function changeOf(before: string, { text, cursor }: { text: string; cursor: number }) {
  let [start, end, tail] = [0, before.length, text.length];
  while (tail > cursor && end > 0 && before[end - 1] === text[tail - 1]) {
    end--;
    tail--;
  }
  while (start < end && start < tail && before[start] === text[start]) start++;
  return { from: start, to: end, inserted: text.slice(start, tail) };
}

/** Inserts mentions of these people at the cursor. An "@" right before the cursor becomes part of the first one. */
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

/** Deletes the visible character before the cursor. An emoji can consist of several code points. */
export function deleteBefore(before: TextWithMentions, cursor: number): Edited {
  // Created only here, because creating the first one takes browsers too long for the app's start.
  const characters = new Intl.Segmenter('zh', { granularity: 'grapheme' });
  const last = [...characters.segment(before.text.slice(0, cursor))].at(-1);
  return replace(before, last?.index ?? 0, cursor, '');
}
