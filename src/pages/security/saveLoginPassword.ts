import { okOrShowError } from '#common/request/okOrShowError.ts';
import { accountSceneInfo } from '#common/session/accountSceneInfo.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { editLoginPassword, type LoginPasswordChange } from './api.ts';

interface Texts {
  waiting?: string;
  done: string;
  failed?: string;
}

/** Saves the new login password and returns whether that succeeded. Shows a message in both cases. */
export async function saveLoginPassword(
  change: LoginPasswordChange,
  { waiting, done, failed }: Texts,
): Promise<boolean> {
  const response = await runWithLoading(() => editLoginPassword(change), waiting);
  if (!okOrShowError(response, failed)) return false;
  const info = accountSceneInfo.read();
  if (info) await accountSceneInfo.save({ ...info, haveScenesPassword: 1, isDefaultPassword: 0 });
  showSuccessToast(done);
  return true;
}
