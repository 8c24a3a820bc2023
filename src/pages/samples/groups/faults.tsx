import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Samples } from '../groupPage.tsx';

export const title = '出错的页面';

let isOdd = true;

/** Fails at the first rendering, as if the data was unexpected. */
export default function OddView() {
  if (!isOdd) return <p>已恢复正常</p>;
  setTimeout(() => {
    isOdd = false;
  });
  throw new Error('an odd answer');
}

function BrokenSheet(): never {
  throw new Error('an odd answer in a sheet');
}

export const samples: Samples = {
  出错的弹窗: (page) => showBottomSheetDialog(page, <BrokenSheet />),
};
