/*
 * Exposes the message store over HTTP, with one POST route for each entry of a table of calls. The
 * signature in the authorization header determines the member on whose behalf a call runs. To
 * receive events, a client first calls `connect` for a ticket and then opens the event stream with
 * it.
 */
import type { Hono } from 'hono';
import { HTTPException } from 'hono/http-exception';
import { ApiError } from '../ApiError.ts';
import { type Fields, fields } from '../services.ts';
import type { Member, MessageStore, Outgoing } from './MessageStore.ts';
import { sendEvents } from './sendEvents.ts';

interface Sdk {
  app: Hono;
  store: MessageStore;
  /** The members by their signatures. */
  signatures: ReadonlyMap<string, Member>;
  /** Called for each new message of an app user. */
  onSent(sender: Member, conversationId: unknown, message: { position: number }): void;
}

/**
 * The API for the client that replaces the vendor's SDK: POST /platform/im/sdk/<call>, on behalf of the
 * signature's owner.
 */
export function serveSdk({ app, store, signatures, onSent }: Sdk): void {
  /** A ticket opens one event stream. It is used in the URL instead of the signature, which is a secret. */
  const tickets = new Map<string, Member>();

  // Each key becomes the last part of a route, so renaming one changes the address that clients
  // call. Arguments come unchecked from the request body, hence the conversions.
  const calls: Record<string, (member: Member, args: Fields) => unknown> = {
    connect(member, { userId }) {
      if (store.find(String(userId)) !== member) throw new HTTPException(403, { message: 'Not theirs.' });
      // The check above compares accounts, so the id may differ from the stored one in its other
      // parts. The member takes over the connected form, which later conversation and sender ids
      // then show.
      member.userId = String(userId);
      const ticket = crypto.randomUUID();
      tickets.set(ticket, member);
      return ticket;
    },
    fetchConversations: (member) => ({ conversations: store.conversationsOf(member) }),
    fetchHistory: (member, { conversationId, before, count }) => ({
      messages: store.history(
        member,
        conversationId,
        Number(before ?? Number.POSITIVE_INFINITY),
        Number(count),
      ),
    }),
    send(member, message) {
      // Must be determined before `store.send`, which registers the id. A repeated request then
      // returns the stored message without calling `onSent` again.
      const isNew = !member.sent.has(String(message.id));
      const sent = store.send(member, message.conversationId, readOutgoing(message));
      if (isNew) onSent(member, message.conversationId, sent);
      return sent;
    },
    recall: (member, { id }) => store.recall(member, String(id)),
    delete: (member, { conversationId, ids }) =>
      store.delete(member, conversationId, Array.isArray(ids) ? ids : []),
    markRead: (member, { conversationId }) => store.markRead(member, conversationId),
    tellTyping: (member, { conversationId, isTyping }) =>
      store.tellTyping(member, conversationId, isTyping === true),
    fetchMembers: (member, { conversationId }) => ({ members: store.membersOf(member, conversationId) }),
  };

  for (const [name, call] of Object.entries(calls)) {
    app.post(`/platform/im/sdk/${name}`, async (c) => {
      const member = signatures.get(c.req.header('authorization')?.replace('Bearer ', '') ?? '');
      if (!member) return c.text('The signature is unknown.', 403);
      try {
        // Calls such as `recall` return nothing, and null still gives the client valid JSON.
        return c.json(call(member, fields(await c.req.json())) ?? null);
      } catch (error) {
        // Only an `ApiError` becomes a 422 with its text. Others, such as the 403 from `connect`,
        // go on to Hono.
        if (!(error instanceof ApiError)) throw error;
        return c.text(error.message, 422);
      }
    });
  }

  app.get('/platform/im/sdk/lines/:ticket', (c) => {
    const ticket = c.req.param('ticket');
    const member = tickets.get(ticket);
    if (!member) return c.text('A ticket opens one line only.', 403);
    // Removed on first use, so a client that reconnects has to call `connect` again.
    tickets.delete(ticket);
    // Without `after`, the stream starts with the next new event. "0" is a non-empty string and
    // therefore counts, replaying the events from the first.
    return sendEvents(c, member, Number(c.req.query('after') || member.events.length));
  });
}

function readOutgoing({ id, content, mentions, quote }: Fields): Outgoing {
  const { kind, text } = fields(content);
  if (!id || !kind) throw new ApiError('消息无法识别');
  if (kind === 'text' && !String(text ?? '').trim()) throw new ApiError('消息内容不能为空');
  return { id: String(id), content, mentions, quote } as Outgoing;
}
