import type { Route } from '#kv_component_library/navigation/Route.ts';
import type { Message, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';

/** What can be done with a message, beside it. */
export function showMessageMenu(_chat: Route, _bubble: Element, _message: Message | OutgoingMessage): void {}
