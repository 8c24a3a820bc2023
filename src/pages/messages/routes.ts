import type { Nothing, PageCode } from '#kv_component_library/navigation/Pages.ts';
import type { Conversation } from '#kv_tencent_im_sdk/MessagingService.ts';
import type { TruckOwnerItem } from './models.ts';

export const routes = {
  '/message': (): PageCode => import('./MessagePage.tsx'),
  '/chat_members': (): PageCode<Nothing, TruckOwnerItem> => import('./members/MemberPickerPage.tsx'),
  '/chat_forward': (): PageCode<Nothing, readonly Conversation[]> =>
    import('./forward/ForwardTargetPicker.tsx'),
};
