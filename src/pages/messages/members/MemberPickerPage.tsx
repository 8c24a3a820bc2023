import nobody from '#assets/images/messages/nobody_found.webp';
import { ClearableTextField } from '#kv_component_library/fields/ClearableTextField.tsx';
import { maxLength } from '#kv_component_library/fields/inputRules.ts';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { AboveKeyboard } from '#vesmo_tencent_im_ui/input/AboveKeyboard.tsx';
import { MemberListItem } from './MemberListItem.tsx';
import { MemberPickerController } from './MemberPickerController.ts';
import styles from './MemberPickerPage.module.css';

const keywordLength = maxLength(11);

/** Lets the user select a person to chat with, and returns them. */
function MemberPickerPage() {
  const picker = useController(MemberPickerController);
  const { keyword, isSearching } = picker;
  const list = keyword ? picker.found : picker.all;
  return (
    <>
      <PageHeader title="成员" />
      <search className={styles.bar}>
        <ClearableTextField
          label="车牌/姓名"
          hint="请输入车牌/姓名搜索"
          showSearchIcon
          className={`${styles.field} ${isSearching ? styles.narrow : ''}`}
          rule={keywordLength}
          value={picker.text}
          onChange={picker.type}
          onFocus={picker.startSearch}
          onSubmit={picker.search}
        />
        <button type="button" className={styles.cancel} hidden={!isSearching} onClick={picker.cancelSearch}>
          取消
        </button>
      </search>
      <AboveKeyboard>
        <RefreshListView
          // A new key scrolls other results to the top.
          key={keyword}
          list={list}
          endText={`—— ${list.items.length}个成员 ——`}
          empty={
            <div className={styles.nobody}>
              <img src={nobody} alt="" draggable={false} />
              {keyword ? '暂无数据，换个条件试试～' : '暂无数据'}
            </div>
          }
          row={(member) => (
            <MemberListItem
              key={member.userId}
              member={member}
              keyword={picker.text.trim()}
              onChoose={picker.choose}
            />
          )}
        />
      </AboveKeyboard>
    </>
  );
}

export default page(MemberPickerPage, [MemberPickerController]);
