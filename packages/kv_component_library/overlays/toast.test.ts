import { beforeEach, expect, it, vi } from 'vitest';
import { setInBackground } from '#kv_component_library/state/appState.ts';
import { overlays } from './overlays.tsx';
import { clearSuccess, showResultToast, showSuccessToast, showToast } from './toast.tsx';

beforeEach(() => {
  vi.useFakeTimers();
  return () => vi.runAllTimers();
});

const shown = () =>
  overlays.entries.map(({ view }) => (view as { props: { text: string } }).props.text).join();

/** Returns everything that is shown during the next seconds. */
function watchToasts(): string[] {
  const seen = [shown()];
  for (let time = 0; time < 9000; time += 100) {
    vi.advanceTimersByTime(100);
    if (shown() !== seen.at(-1)) seen.push(shown());
  }
  return seen;
}

it.each([[], ['服务器内部错误']])(
  'shows every result long enough, even if other messages follow',
  (...last) => {
    showToast('正在刷新');
    showResultToast('陕A8K326 退款成功');
    showResultToast('陕A8K326 退款成功');
    showToast('网络错误');
    showResultToast('陕AD07715 操作未完成');
    for (const text of last) showToast(text);
    expect(watchToasts()).toEqual(['陕A8K326 退款成功', '陕AD07715 操作未完成', ...last, '']);
  },
);

it.each([
  ['shows a result again that disappeared too early in the background', 1000, '银行系统维护中'],
  ["doesn't show a result again that was readable", 1600, ''],
])('%s', (_, seen, left) => {
  showResultToast('银行系统维护中');
  vi.advanceTimersByTime(seen);
  showToast('验证码获取成功');
  setInBackground(true);
  vi.advanceTimersByTime(60_000);
  showToast('网络错误');
  vi.advanceTimersByTime(60_000);
  setInBackground(false);
  vi.advanceTimersByTime(1400);
  expect(shown()).toBe(left);
  vi.advanceTimersByTime(200);
  expect(shown()).toBe('');
});

it('removes a success message on the next action, after it was readable', () => {
  showSuccessToast('核销成功');
  vi.advanceTimersByTime(1000);
  clearSuccess();
  expect(overlays.entries).toHaveLength(1);
  vi.advanceTimersByTime(500);
  expect(overlays.entries).toHaveLength(0);
});

it('shows a repeated success message for the full time', () => {
  showSuccessToast('核销成功');
  clearSuccess();
  vi.advanceTimersByTime(1000);
  showSuccessToast('核销成功');
  vi.advanceTimersByTime(3000);
  expect(shown()).toBe('核销成功');
  vi.advanceTimersByTime(1500);
  expect(shown()).toBe('');
});

it('shows a failure once that was repeated in the background', () => {
  setInBackground(true);
  for (let i = 0; i < 3; i++) {
    // Each request shows this before the caller says what has failed.
    showToast('网络错误');
    showResultToast('上传图片失败，请重新上传', 'cross');
    vi.advanceTimersByTime(60_000);
  }
  setInBackground(false);
  vi.advanceTimersByTime(1400);
  expect(shown()).toBe('上传图片失败，请重新上传');
  vi.advanceTimersByTime(200);
  expect(shown()).toBe('');
});

it('shows only the reason that the user understands if two uploads fail', () => {
  for (let i = 0; i < 2; i++) {
    showToast('无效请求');
    showResultToast('上传图片失败，请重新上传');
  }
  expect(watchToasts()).toEqual(['上传图片失败，请重新上传', '']);
});

it('shows the last result last', () => {
  for (const text of ['上架成功', '上架失败', '上架成功']) showResultToast(text);
  expect(watchToasts()).toEqual(['上架成功', '上架失败', '上架成功', '']);
});
