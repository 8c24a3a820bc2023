import type { LazyPage, NoArguments } from '#kv_component_library/navigation/Pages.ts';
import type { Conversation } from '#kv_tencent_im_sdk/MessagingService.ts';
import type { TruckOwnerItem } from './models.ts';

export const routes = {
  '/message': (): LazyPage => import('./MessagePage.tsx'),
  '/chat_members': (): LazyPage<NoArguments, TruckOwnerItem> => import('./members/MemberPickerPage.tsx'),
  '/chat_forward': (): LazyPage<NoArguments, readonly Conversation[]> =>
    import('./forward/ForwardTargetPicker.tsx'),
};
