/*
 * Runs the toasts, loading overlays, dialogs and bottom sheets, one per button. Samples that need
 * a route get it from the button's page, while toasts and loading overlays do without. Each
 * function returns what the helper returned, so a dialog's result can end up in the toast of the
 * group page.
 */
import { sleep } from '#common/sleep.ts';
import {
  showActionDialog,
  showBottomSheetDialog,
  showChoiceDialog,
  showCloseableCenterDialog,
  showConfirmDialog,
  showContactDialog,
  showTipDialog,
} from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import {
  showErrorToast,
  showSuccessIconToast,
  showSuccessToast,
  showToast,
} from '#kv_component_library/overlays/toast.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import type { Samples } from '../groupPage.tsx';
import styles from './dialogs.module.css';

/**
 * Shared by a toast, two dialogs and the sheet content, to show how each lays out a text of two
 * sentences.
 */
const longText =
  '订单金额已变更，请与司机确认后再核销。如有疑问，请联系平台客服处理，我们会在工作时间内尽快答复您。';

export const title = '提示和对话框';

export const samples: Samples = {
  文字提示: () => showToast(longText),
  错误提示: () => showErrorToast(' '),
  图标提示: () => showSuccessIconToast('请输入正确的手机号'),
  成功提示: () => showSuccessToast('核销成功'),
  // The work is passed as a function and not as a promise, so it starts when `runWithLoading`
  // calls it.
  加载: () => runWithLoading(() => sleep(3000)),
  文字加载: () => runWithLoading(() => sleep(3000), '退出中...'),
  提示框: (page) => showTipDialog(page, longText),
  确认框: (page) => showConfirmDialog(page, '确定要删除该商品？'),
  单按钮: (page) =>
    showActionDialog(page, {
      title: '',
      message: longText,
      messageStyle: 'ink32Regular',
      confirmText: '确定',
      showClose: false,
    }),
  联系客服: (page) => showContactDialog(page, { buttonText: '400-000-0000' }),
  选择框: (page) =>
    showChoiceDialog(page, { message: '确定要退出当前账号吗？', labels: ['确定退出', '暂不退出'] }),
  居中内容: (page) => showCloseableCenterDialog(page, <Content />),
  底部面板: (page) => showBottomSheetDialog(page, <Content />, { showClose: true }),
  可关闭面板: (page) => showBottomSheetDialog(page, <Content />, { dismissible: true, height: 600 }),
};

/**
 * Has to be rendered inside a route, because the button closes the route found by `useRoute`. It
 * closes with a string, which is the result type given to the hook.
 */
function Content() {
  const route = useRoute<string>();
  return (
    <>
      <p className={styles.content}>{longText}</p>
      <BottomBar>
        <RoundedTextButton label="完成" onTap={() => route.close('已完成')} />
      </BottomBar>
    </>
  );
}
