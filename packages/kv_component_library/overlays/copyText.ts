import { writeClipboard } from '#native/clipboard.ts';
import { showSuccessIconToast, showToast } from './toast.tsx';

/** Copies the text to the clipboard and shows whether that worked. */
export async function copyText(text: string): Promise<void> {
  try {
    await writeClipboard(text);
    showToast('复制成功');
  } catch {
    showSuccessIconToast('复制失败，请重试');
  }
}
