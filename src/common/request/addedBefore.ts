/**
 * Answers who has corrected something new because nobody could find out about the first try: that was made after all.
 * Nothing more is sent; what has been added is to be corrected in its own place.
 */
export const addedBefore = {
  ok: false,
  code: 'addedBefore',
  data: null,
  message: '已按修改前的内容添加，请核对',
} as const;
