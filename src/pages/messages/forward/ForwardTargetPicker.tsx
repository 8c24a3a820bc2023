import nobody from '#assets/images/other/conversation_no_data.webp';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { RadioIcon } from '#kv_ui/RadioIcon.tsx';
import { ConversationAvatar } from '#vesmo_tencent_im_ui/ConversationAvatar.tsx';
import styles from './ForwardTargetPicker.module.css';
import { ForwardTargetPickerController } from './ForwardTargetPickerController.ts';

/** Lets the user select the conversations to which messages are forwarded. Returns an empty list if they cancel. */
function ForwardTargetPicker() {
  const picker = useController(ForwardTargetPickerController);
  const { isMultiSelect, conversations, selectedConversations } = picker;
  return (
    <>
      <PageHeader
        title={isMultiSelect ? '选择多个会话' : '选择一个会话'}
        showBack={false}
        showBottomBorder
        actions={
          <button
            type="button"
            className={styles.action}
            onClick={isMultiSelect ? picker.confirmAndSend : picker.chooseSeveral}
          >
            {isMultiSelect ? '完成' : '多选'}
          </button>
        }
      >
        <button type="button" className={`${styles.action} ${styles.cancel}`} onClick={picker.cancel}>
          取消
        </button>
      </PageHeader>
      <PageBody ground="white" className={styles.list}>
        {!conversations && <ListFoot />}
        {conversations?.length === 0 && <EmptyNotice picture={nobody} text="暂无会话" />}
        {conversations?.map((conversation) => {
          const isSelected = selectedConversations.includes(conversation);
          const isConfirming = picker.isConfirming(conversation);
          return (
            <button
              key={conversation.id}
              type="button"
              className={`${styles.conversation} ${isConfirming ? styles.confirming : ''}`}
              aria-pressed={isMultiSelect ? isSelected : undefined}
              onClick={() => picker.choose(conversation)}
            >
              {(isMultiSelect || isConfirming) && <RadioIcon checked={isSelected} size={40} />}
              <ConversationAvatar id={conversation.id} />
              <span className={styles.name}>{conversation.name}</span>
            </button>
          );
        })}
      </PageBody>
    </>
  );
}

export default page(ForwardTargetPicker, [ForwardTargetPickerController]);
