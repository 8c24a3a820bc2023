import { observer } from 'mobx-react-lite';
import membersIcon from '#assets/images/messages/members.webp';
import backdrop from '#assets/images/messages/members_backdrop.webp';
import noGroupPurchases from '#assets/images/messages/no_group_purchases.webp';
import noChats from '#assets/images/other/conversation_no_data.webp';
import { RefreshView } from '#kv_component_library/lists/RefreshView.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { ConversationListItem } from '#vesmo_tencent_im_ui/ConversationListItem.tsx';
import styles from './ConversationList.module.css';
import { MessageController } from './MessageController.ts';

const empty = {
  chat: { picture: noChats, text: '暂无聊天消息', style: textStyle('white26') },
  groupon: {
    picture: noGroupPurchases,
    text: '暂无团购群消息',
    style: { ...textStyle('white26'), height: 'auto', paddingTop: 0 },
  },
};

/** The conversations of one category, and a button to start a new one. */
export const ConversationList = observer(function ConversationList({
  category,
}: {
  category: keyof typeof empty;
}) {
  const centre = useController(MessageController);
  const conversations = centre.conversationsOf(category);
  const { data, state, load } = messaging.list;
  if (!messaging.isAvailable) return null;
  return (
    <>
      {category === 'chat' && (
        <button type="button" className={styles.members} onClick={centre.chooseMember}>
          <LocalImage src={membersIcon} width={40} height={40} />
          成员
          <LocalImage src={backdrop} width={94} height={88} className={styles.backdrop} />
        </button>
      )}
      <RefreshView onRefresh={() => void load()} className={styles.list}>
        {!data && state === 'loading' && <ListFoot />}
        {data && !conversations.length && <EmptyNotice {...empty[category]} />}
        {conversations.map((conversation) => (
          <ConversationListItem
            key={conversation.id}
            conversation={conversation}
            onOpen={() => centre.openChat(conversation)}
          />
        ))}
      </RefreshView>
    </>
  );
});
