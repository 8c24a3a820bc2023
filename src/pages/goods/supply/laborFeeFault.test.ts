import { expect, test } from 'vitest';
import { laborFeeFault } from './laborFeeFault.ts';

test.each([
  [0, 12.5, '工时费不能小于0.01'],
  [0.01, 12.5, ''],
  [999, 12.5, ''],
  [999.01, 12.5, '工时费不能大于999'],
  [12.5, 12.5, '工时费未变更'],
  [12.5, null, ''],
])('checks a labour fee of %d that replaces %d', (fee, current, fault) =>
  expect(laborFeeFault(fee, current)).toBe(fault),
);
