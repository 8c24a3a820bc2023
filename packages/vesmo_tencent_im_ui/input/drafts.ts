import type { ConversationId, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { openStorage } from '#native/storage.ts';
import type { TextWithMentions } from './mentions.ts';

/** The message that the user answers. */
export interface Quoted extends NonNullable<OutgoingMessage['quote']> {
  /** What they read of it while they write; drafts of older versions lack it. */
  preview?: string;
}

/** What the user has begun to write in a conversation. */
export interface Draft extends TextWithMentions {
  quoted?: Quoted;
}

interface DraftKey {
  /** Who writes: others who sign in on this phone don't see it. */
  userId: string;
  conversationId: ConversationId;
}

const keyOf = ({ userId, conversationId }: DraftKey) => `draft_${userId}_${conversationId}`;

export async function readDraft(draftKey: DraftKey): Promise<Draft | null> {
  return JSON.parse((await openStorage()).get(keyOf(draftKey)) ?? 'null');
}

export async function saveDraft(draftKey: DraftKey, { text, mentions, quoted }: Draft): Promise<void> {
  const storage = await openStorage();
  if (text || quoted) await storage.set(keyOf(draftKey), JSON.stringify({ text, mentions, quoted }));
  else await storage.remove(keyOf(draftKey));
}
