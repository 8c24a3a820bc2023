/*
 * Tests `VoiceRecorder` with microphones that open, end or fail by hand, and with fake timers for
 * the 500 ms after which a touch counts as a press. Each microphone yields a sound that lasts as
 * many seconds as its number, so a take reveals which recording it came from. Two of the tests let
 * presses overlap, to show that they don't disturb each other.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { SoundRecording } from '#native/recordSound.ts';
import { VoiceRecorder } from './VoiceRecorder.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Creates a recorder whose microphone opens, fails and stops when the test says so. */
function setUp() {
  const opened: { open(): void; fail(): void; end(): void; isStopped: boolean }[] = [];
  const recorder = new VoiceRecorder(
    () =>
      new Promise<SoundRecording>((open, fail) => {
        const number = opened.length + 1;
        let end = () => {};
        const sound = new Promise<{ file: File; seconds: number }>((resolve) => {
          end = () => resolve({ file: new File([], ''), seconds: number });
        });
        const entry = {
          // `stop` is read only when the test calls `open`, and by then the constant below has its
          // value.
          open: () => open({ volume: () => 0, stop, sound }),
          fail: () => fail(new Error('in use')),
          end,
          isStopped: false,
        };
        // Unlike `end`, this leaves a mark, so a test can tell that the recorder itself stopped
        // the microphone.
        const stop = () => {
          entry.isStopped = true;
          end();
        };
        opened.push(entry);
      }),
  );
  const microphone = (number: number) => opened[number - 1] as (typeof opened)[number];
  return { recorder, microphone };
}

it.each([
  ['send', { seconds: 1, isInterrupted: true }],
  ['interrupt', { seconds: 1, isInterrupted: true }],
  ['cancel', undefined],
] as const)('keeps a recording that ended early until the touch ends: %s', async (how, take) => {
  const { recorder, microphone } = setUp();
  const taken = recorder.press();
  microphone(1).open();
  microphone(1).end();
  // The sound is already complete, but the finger is still down, so the touch becomes a press all
  // the same.
  await vi.advanceTimersByTimeAsync(500);
  expect(recorder.isHeld).toBe(true);
  recorder.release(how);
  // `take &&` passes the undefined of the cancelled case through as the expected value.
  expect(await taken).toEqual(take && expect.objectContaining(take));
});

it('stops a recording that starts too late, without affecting the next one', async () => {
  const { recorder, microphone } = setUp();
  const first = recorder.press();
  recorder.release('cancel');
  const second = recorder.press();
  microphone(2).open();
  // The first touch is over by now, so its microphone must be stopped as soon as it opens.
  microphone(1).open();
  expect(await first).toBeUndefined();
  expect(microphone(1).isStopped).toBe(true);
  expect(microphone(2).isStopped).toBe(false);
  await vi.advanceTimersByTimeAsync(500);
  recorder.release('send');
  // Two seconds means that the take comes from the second microphone.
  expect(await second).toMatchObject({ seconds: 2 });
});

it('ends only the press whose microphone failed', async () => {
  const { recorder, microphone } = setUp();
  const first = recorder.press();
  // Released before 500 ms have passed, this counts as cancelled, but `press` still waits for the
  // microphone and passes on its error.
  recorder.release('send');
  const second = recorder.press();
  microphone(1).fail();
  await expect(first).rejects.toThrow('in use');
  await vi.advanceTimersByTimeAsync(500);
  // The first failure belongs to a touch that is no longer current, so it must not release the
  // second one.
  expect(recorder.isHeld).toBe(true);
  microphone(2).fail();
  await expect(second).rejects.toThrow('in use');
  expect(recorder.isHeld).toBe(false);
});
