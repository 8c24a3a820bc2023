import noData from '#assets/images/other/conversation_no_data.webp';
import { ClearableTextField } from '#kv_component_library/fields/ClearableTextField.tsx';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { DropdownButton } from '#kv_ui/DropdownButton.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { PlaceRow } from './PlaceRow.tsx';
import { SendSearchAddressController } from './SendSearchAddressController.ts';
import styles from './SendSearchAddressPage.module.css';

function SendSearchAddressPage() {
  const controller = useController(SendSearchAddressController);
  const { title, cityName, word, list, setWord, search, chooseCity } = controller;
  return (
    <>
      <PageHeader title={title} showShadow />
      <div className={styles.bar}>
        <DropdownButton className={styles.city} choose={chooseCity}>
          {cityName.length > 3 ? `${cityName.slice(0, 2)}...` : cityName}
        </DropdownButton>
        <ClearableTextField
          label={`搜索${title}`}
          hint={`搜索${title}`}
          value={word}
          onChange={setWord}
          onSubmit={search}
        />
      </div>
      <RefreshListView
        list={list}
        canPullDown={false}
        empty={<EmptyNotice picture={noData} text="未搜索到内容" />}
        row={(place) => (
          <PlaceRow
            key={JSON.stringify(place)}
            place={place}
            distance={controller.distanceTo(place)}
            onTap={() => controller.choose(place)}
          />
        )}
      />
    </>
  );
}

export default page(SendSearchAddressPage, [SendSearchAddressController]);
