import { afterEach, expect, it, vi } from 'vitest';
import { createTapGuard } from './tapGuard.ts';

afterEach(() => void vi.useRealTimers());

it.each([
  { taps: [0, 300], accepted: [0] },
  { taps: [0, 400, 800], accepted: [0] },
  { taps: [0, 600], accepted: [0, 600] },
  { taps: [0, 500, 1001], accepted: [0, 1001] },
])('taps at $taps ms: accepts those at $accepted ms', ({ taps, accepted }) => {
  vi.useFakeTimers({ now: 0 });
  const accepts = createTapGuard();
  const acted = taps.filter((time) => {
    vi.advanceTimersByTime(time - performance.now());
    return accepts();
  });
  expect(acted).toEqual(accepted);
});
