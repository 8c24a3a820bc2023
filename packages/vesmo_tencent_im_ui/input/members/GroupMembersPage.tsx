import { observer } from 'mobx-react-lite';
import noData from '#assets/images/other/conversation_no_data.webp';
import { ClearableTextField } from '#kv_component_library/fields/ClearableTextField.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { AvatarView } from '#kv_ui/AvatarView.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TickRow } from '#kv_ui/TickRow.tsx';
import { AboveKeyboard } from '#vesmo_tencent_im_ui/input/AboveKeyboard.tsx';
import type { Person } from '#vesmo_tencent_im_ui/input/mentions.ts';
import { GroupMembersController } from './GroupMembersController.ts';
import styles from './GroupMembersPage.module.css';

/** Lets the user select group members to mention, and returns them. */
function GroupMembersPage() {
  const { people, keyword, search, found, count, confirm } = useController(GroupMembersController);
  return (
    <>
      <PageHeader title="选择提醒的人" />
      <search className={styles.search}>
        <ClearableTextField
          label="姓名"
          hint="请输入姓名搜索"
          showSearchIcon
          value={keyword}
          onChange={search}
        />
      </search>
      <AboveKeyboard>
        <div className={styles.people}>
          <QueryView of={people}>
            {() =>
              found.length > 0 ? (
                found.map((person) => <PersonRow key={person.userId} person={person} />)
              ) : (
                <EmptyNotice picture={noData} text="没有这个成员，换个姓名试试～" />
              )
            }
          </QueryView>
        </div>
        <BottomBar isRaised>
          <RoundedTextButton
            label={count ? `确定（${count}人）` : '确定'}
            onTap={count ? confirm : undefined}
          />
        </BottomBar>
      </AboveKeyboard>
    </>
  );
}

const PersonRow = observer(function PersonRow({ person }: { person: Person }) {
  const controller = useController(GroupMembersController);
  return (
    <TickRow
      className={styles.person}
      checked={controller.has(person)}
      onChange={() => controller.toggle(person)}
    >
      <AvatarView url="" size={80} />
      <span>{person.name}</span>
    </TickRow>
  );
});

export default page(GroupMembersPage, [GroupMembersController]);
