import type { Context } from 'hono';
import { streamSSE } from 'hono/streaming';
import type { Member } from './MessageStore.ts';

/** ms between two signs of life. */
const heartbeat = 10_000;

/** Answers with all events of a member after that number, and with each new one when it comes. */
export function sendEvents(c: Context, member: Member, after: number) {
  // Who comes back after the platform's restart has heard more than there is.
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
