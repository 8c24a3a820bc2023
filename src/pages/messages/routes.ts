import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/message', page: () => import('./MessagePage.tsx') },
  { name: '/chat_members', page: () => import('./members/MemberPickerPage.tsx') },
  { name: '/chat', page: () => import('#vesmo_tencent_im_ui/ChatPage.tsx') },
  { name: '/chat_record', page: () => import('#vesmo_tencent_im_ui/contents/MergedRecordPage.tsx') },
  { name: '/chat_forward', page: () => import('./forward/ForwardTargetPicker.tsx') },
  {
    name: '/chat_group_members',
    page: () => import('#vesmo_tencent_im_ui/input/members/GroupMembersPage.tsx'),
  },
];
