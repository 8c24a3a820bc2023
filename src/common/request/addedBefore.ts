/**
 * Result of submitting a corrected new entry when the first attempt, whose outcome was unknown, turns out to
 * have succeeded. The correction isn't sent, because it would add a second entry. The message is for entries
 * that the user can edit instead.
 */
export const addedBefore = {
  ok: false,
  code: 'addedBefore',
  data: null,
  message: '上次提交的内容已添加，本次修改未保存，请核对',
} as const;
