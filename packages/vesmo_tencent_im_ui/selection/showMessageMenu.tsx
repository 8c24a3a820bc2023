import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showAnchoredPopup } from '#kv_component_library/popups/showAnchoredPopup.tsx';
import type { Message, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { type MessageAction, messageActions } from './messageActions.ts';
import styles from './showMessageMenu.module.css';

/** In design units. */
const [actionWidth, padding] = [104, 12];

/** Shows a menu with the available actions next to a message. */
export async function showMessageMenu(
  chat: Route,
  bubble: Element,
  message: Message | OutgoingMessage,
): Promise<void> {
  const actions = messageActions(chat, message);
  const chosen = await showAnchoredPopup<MessageAction>(chat, bubble, <MessageMenu actions={actions} />, {
    width: actions.length * actionWidth + 2 * padding,
    left: 'calc((var(--left) + var(--right) - var(--width)) / 2)',
    fill: 'var(--banner)',
  });
  chosen?.run();
}

function MessageMenu({ actions }: { actions: readonly MessageAction[] }) {
  const route = useRoute<MessageAction>();
  return (
    <div className={styles.menu}>
      {actions.map((action) => (
        <button type="button" key={action.label} onClick={() => route.close(action)}>
          <LocalImage src={action.icon} width={44} height={44} />
          {action.label}
        </button>
      ))}
    </div>
  );
}
