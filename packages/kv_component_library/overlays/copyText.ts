import { showSuccessIconToast, showToast } from './toast.tsx';

/** Puts a text where the user can paste it elsewhere, and tells them. */
export async function copyText(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text);
    showToast('复制成功');
  } catch {
    showSuccessIconToast('复制失败，请重试');
  }
}
