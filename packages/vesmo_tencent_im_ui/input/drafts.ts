import type { ConversationId, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { openStorage } from '#native/storage.ts';
import type { TextWithMentions } from './mentions.ts';

/** The message to which the user replies. */
export interface Quoted extends NonNullable<OutgoingMessage['quote']> {
  /** Text shown above the input. Drafts saved by older versions don't have it. */
  preview?: string;
}

/** An unsent text in a conversation. */
export interface Draft extends TextWithMentions {
  quoted?: Quoted;
}

interface DraftKey {
  /** The author. Other users who log in on this phone don't see the draft. */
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
