import type { Answer } from '#common/request/request.ts';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';

/**
 * Creates something of which there is one at a time: the code "edit" comes with the id of the one that is to be
 * replaced, if the user wants that. Undefined when they don't.
 */
export async function submitOrReplace<T>(
  route: Route,
  submit: (replacedId?: string) => Promise<Answer<T> | null>,
  question: string,
): Promise<Answer<T> | null | undefined> {
  let answer = await runWithLoading(() => submit());
  // Who doesn't wait for it reads that nothing has been saved.
  while (answer?.code === 'edit' && route.isInSight) {
    const { message, data } = answer;
    const mayReplace = await showActionDialog(route, {
      title: '提示',
      message: message || question,
      confirmText: '确定',
      cancelText: '取消',
      radius: 4,
    });
    if (!mayReplace) return undefined;
    answer = await runWithLoading(() => submit(String(data)));
  }
  return answer;
}
