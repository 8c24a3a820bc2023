import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';
import type { MergedRecord } from './contents/MergedContent.tsx';
import type { Person } from './input/mentions.ts';

export const routes = {
  '/chat': (): LazyPage<{ conversationId: string; name: string }> => import('./ChatPage.tsx'),
  '/chat_record': (): LazyPage<{ record: MergedRecord }> => import('./contents/MergedRecordPage.tsx'),
  '/chat_group_members': (): LazyPage<{ conversationId: string }, Person[]> =>
    import('./input/members/GroupMembersPage.tsx'),
};
