import { expect, test } from 'vitest';
import { type InputRule, maxLength } from './inputRules.ts';
import { type InputType, inputTypes } from './inputTypes.ts';
import { leadingAmount } from './leadingAmount.ts';
import { numberInputFormatter, positiveIntegerFormatter } from './numberRules.ts';

/** Types or pastes text into a field. In `field`, one "|" marks the cursor, and two mark a selection. */
function enter(rule: InputRule, field: string, text: string): string {
  const [head = '', middle = '', tail] = field.split('|');
  const end = tail ?? middle;
  const before = field.replaceAll('|', '');
  const taken = rule({ text: head + text + end, cursor: head.length + text.length }, before);
  return `${taken.text.slice(0, taken.cursor)}|${taken.text.slice(taken.cursor)}`;
}

test.for<[InputType, field: string, entered: string, after: string]>([
  ['phone', '|', '138 0000-0001', '13800000001|'],
  ['phone', '|', '138000000012', '13800000001|'],
  ['phone', '|', '+86 138 0000 0001', '13800000001|'],
  ['phone', '|', '0086 138 0000 0001', '13800000001|'],
  ['phone', '|', '１３８00000001', '13800000001|'],
  ['phone', '138|00000001', '9', '138|00000001'],
  ['phone', '|13800000001|', '139000000023', '13900000002|'],
  ['phone', '13|80000', 'a9b', '139|80000'],
  ['code', '12|', '34567', '123456|'],
  ['password', 'Ab|', '😀1！', 'Ab1！|'],
  ['name', '张|', '三，🚗（经理）', '张三，（经理）|'],
  ['name', '王|', '𬱖😀', '王𬱖|'],
  ['name', '|', '①送2×5升→零下10℃……™️', '①送2×5升→零下10℃……|'],
  ['password', 'Ab|', '×1', 'Ab1|'],
  ['card', '|', '11010519491231002X9', '11010519491231002X|'],
  ['idNo', '6101|1988', '0x-1', '61010X1|1988'],
  ['taxNo', '91|MA6', 'b', '91B|MA6'],
  ['fuelCarNo', '|', '京A·123456', '京A12345|'],
  ['newCarNo', '|', ' 京a·i12345', '京A12345|'],
  ['newCarNo', '京|A123456', '8', '京|A123456'],
  ['pound', '12|', '3', '12|'],
  ['pound', '1|2.34', '.', '1|2.34'],
  ['pound', '|', '.', '|'],
  ['pound', '0|', '5', '0|'],
  ['pound', '|5|', '', '|'],
  ['pound', '|1|.50', '', '|.50'],
  ['pound', '|.50', '2', '2|.50'],
  ['amount', '1234567|', '890.12', '1234567890|'],
  ['amount', '1|200', ',', '1|200'],
  ['amount', '12|50', '。', '12.|50'],
  ['amount', '12.5|', ',', '12.5|'],
  ['amount', '|', '１２．５', '12.5|'],
  ['amount', '|', '1，200元', '1200|'],
  ['amount', '|', '￥1,234.50', '1234.50|'],
  ['amount', '|', '1,234,567', '1234567|'],
  ['amount', '|', '1,234。50', '1234.50|'],
  ['amount', '|', '共12.5元。', '12.5|'],
])('%s field: %s with the input %s becomes %s', ([kind, field, entered, after]) => {
  expect(enter(inputTypes[kind].rule, field, entered)).toBe(after);
});

test.for<[rule: InputRule, field: string, entered: string, after: string]>([
  [numberInputFormatter, '|', '.', '0.|'],
  [numberInputFormatter, '12.3|', '4', '12.34|'],
  [numberInputFormatter, '1|2.34', '5', '15|2.34'],
  [numberInputFormatter, '12.3|4', '5', '12.3|4'],
  [numberInputFormatter, '1.2|', '.3', '1.2|'],
  [numberInputFormatter, '|', '-', '|'],
  [numberInputFormatter, '5|', '-', '5|'],
  [numberInputFormatter, '|', '-8.50', '8.5|'],
  [numberInputFormatter, '|', '-12345678901234567.1', '12345678901234567.1|'],
  [numberInputFormatter, '|', '-1.239', '|'],
  [numberInputFormatter, '|7|', '0.9999', '7|'],
  [numberInputFormatter, '|1.5', '12.349', '|1.5'],
  [numberInputFormatter, '|8', '1.999', '|8'],
  [numberInputFormatter, '|', '1e5', '|'],
  [numberInputFormatter, '|5|', '', '|'],
  [leadingAmount, '|', '12.345', '12.34|'],
  [leadingAmount, '12.|34', '5', '12.5|3'],
  [leadingAmount, '6|.86', '.', '6|.86'],
  [leadingAmount, '1|000', '.', '1|000'],
  [leadingAmount, '|7|.', '', '0.|'],
  [positiveIntegerFormatter, '|', '0', '|'],
  [positiveIntegerFormatter, '|', '0012', '0012|'],
  [positiveIntegerFormatter, '|1|0', '', '|0'],
  [positiveIntegerFormatter, '|0', '2', '2|0'],
  [positiveIntegerFormatter, '9999|', '9', '9999|'],
  [positiveIntegerFormatter, '1|', '.5', '1|'],
  [maxLength(3), 'ab|cde|', '', 'ab|'],
  [maxLength(3), 'ab|c|de', '', 'ab|de'],
  [maxLength(3), 'abcd|e', 'f', 'abcd|e'],
  [maxLength(5), '欧阳|国庆', '建军', '欧阳建|国庆'],
  [maxLength(5), 'ab|c|de', 'cxyz', 'abc|de'],
  [maxLength(3), 'ab|', '😀', 'ab|'],
])('%o: %s with the input %s becomes %s', ([rule, field, entered, after]) => {
  expect(enter(rule, field, entered)).toBe(after);
});
