import { AvatarView } from '#kv_ui/AvatarView.tsx';
import styles from './ConversationAvatar.module.css';
import { isGroup } from './isGroup.ts';

/** The avatar of the other user, or four small ones for a group. */
export const ConversationAvatar = ({ id }: { id: string }) =>
  isGroup(id) ? (
    <span className={styles.people}>
      {[1, 2, 3, 4].map((person) => (
        <AvatarView key={person} url="" size={31} />
      ))}
    </span>
  ) : (
    <AvatarView url="" size={64} />
  );
