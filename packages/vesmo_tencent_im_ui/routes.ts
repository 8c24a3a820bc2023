import type { PageCode } from '#kv_component_library/navigation/Pages.ts';
import type { MergedRecord } from './contents/MergedContent.tsx';
import type { Person } from './input/mentions.ts';

export const routes = {
  '/chat': (): PageCode<{ conversationId: string; name: string }> => import('./ChatPage.tsx'),
  '/chat_record': (): PageCode<{ record: MergedRecord }> => import('./contents/MergedRecordPage.tsx'),
  '/chat_group_members': (): PageCode<{ conversationId: string }, Person[]> =>
    import('./input/members/GroupMembersPage.tsx'),
};
