/**
 * Answers who has corrected something new because nobody could find out about the first try: that was made after all.
 * Nothing more is sent; what has been added is to be corrected in its own place.
 */
export const addedBefore = {
  ok: false,
  code: 'addedBefore',
  data: null,
  message: '上次提交的内容已添加，本次修改未保存，请核对',
} as const;
