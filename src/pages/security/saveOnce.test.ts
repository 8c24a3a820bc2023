import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { saveOnce } from './saveOnce.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('sends a form again after an error, but never after a success', async () => {
  const events: string[] = [];
  const responses = [false, true];
  const submit = saveOnce(
    async () => {
      events.push('save');
      return responses.shift() ?? true;
    },
    () => {
      events.push('go on');
    },
  );
  const tapTwice = () => Promise.all([submit(), submit(), vi.runAllTimersAsync()]);
  await tapTwice();
  expect(events).toEqual(['save']);
  await tapTwice();
  expect(events).toEqual(['save', 'save', 'go on']);
  // The next step had no effect, because logging out is impossible without a network.
  await tapTwice();
  expect(events).toEqual(['save', 'save', 'go on', 'go on']);
});
