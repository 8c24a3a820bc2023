import { expect, test, vi } from 'vitest';

const button = (label: string) => ({
  isConnected: true,
  closest(selector: string) {
    return label && (selector.includes(':enabled') || selector.includes(`"${label}"`)) ? this : null;
  },
  getBoundingClientRect: () => ({ left: 100, top: 300, width: 200, height: 44 }),
});

test.each([
  { label: '确定', pace: 200, counted: [1] },
  { label: '确定', pace: 250, counted: [1] },
  { label: '返回', pace: 150, counted: [1, 4] },
])('of six taps on $label, one every $pace ms, counts $counted', async ({ label, pace, counted }) => {
  vi.resetModules();
  const { isAccidentalTap, trackTouch } = await import('./isAccidentalTap.ts');
  // Each tap that counts closes a dialog or page, and the next one has the same button in the same place. While
  // it closes, taps hit no button.
  let next = button(label);
  let closedAt = 0;
  const isCounted = (tap: number) => {
    const timeStamp = tap * pace;
    const target = timeStamp < closedAt ? button('') : next;
    trackTouch({ type: 'pointerdown', timeStamp, clientX: 200, clientY: 320, target } as never);
    if (isAccidentalTap({ type: 'click', target } as never)) return false;
    next.isConnected = false;
    next = button(label);
    closedAt = timeStamp + 240;
    return true;
  };
  expect([1, 2, 3, 4, 5, 6].filter(isCounted)).toEqual(counted);
});
