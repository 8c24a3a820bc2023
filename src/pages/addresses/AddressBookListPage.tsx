import nothing from '#assets/images/other/no_content.webp';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { AddressBookListController } from './AddressBookListController.ts';
import styles from './AddressBookListPage.module.css';
import { AddressCard } from './AddressCard.tsx';

/** The addresses where drivers can collect the site's goods. */
function AddressBookListPage() {
  const route = useRoute();
  const { list } = useController(AddressBookListController);
  return (
    <>
      <PageHeader title="地址薄" showShadow />
      <RefreshListView
        list={list}
        className={styles.list}
        endText=""
        empty={<EmptyNotice picture={nothing} text="暂无数据" />}
        row={(address) => (
          <AddressCard key={address.id} address={address} list={list} className={styles.card} />
        )}
      />
      <div className={styles.add}>
        <RoundedTextButton
          label="新建地址"
          textStyle="white28Medium"
          fill="primary"
          height={96}
          onTap={() => route.push('/addressBookSavePage')}
        />
      </div>
    </>
  );
}

export default page(AddressBookListPage, [AddressBookListController]);
