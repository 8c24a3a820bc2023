import type { Context } from 'hono';
import { streamSSE } from 'hono/streaming';
import type { Member } from './MessageStore.ts';

/** Interval of the heartbeat in ms. */
const heartbeat = 10_000;

/** Sends a member's events after this number, and then each new one. */
export function sendEvents(c: Context, member: Member, after: number) {
  // After a restart of the mock backend, a client may have seen more events than there are.
  let next = Math.min(after, member.events.length);
  return streamSSE(c, async (stream) => {
    const send = () => {
      while (next < member.events.length) {
        const data = JSON.stringify(member.events[next++]);
        void stream.writeSSE({ data, id: String(next) });
      }
    };
    const showLife = () => stream.writeSSE({ event: 'heartbeat', data: '', id: String(next) });
    await showLife();
    send();
    member.devices.add(send);
    const beat = setInterval(showLife, heartbeat);
    await new Promise<void>((resolve) => stream.onAbort(resolve));
    clearInterval(beat);
    member.devices.delete(send);
  });
}
