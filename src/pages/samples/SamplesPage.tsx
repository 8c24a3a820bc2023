/*
 * Lays out a menu with one button for the list sample and one per key of `groups`, and a tap
 * pushes the route of that sample. When `groups` is empty, the list button is still there.
 */
import { page, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { groups } from './groups.ts';
import styles from './SamplesPage.module.css';

/** Links to the samples of all shared components. */
function SamplesPage() {
  const route = useRoute();
  // The label 列表 leads to `/samples/list`. A group name is used unchanged, so `buttons` leads to
  // `/samples/buttons`.
  return (
    <>
      <PageHeader title="组件示例" showShadow />
      <PageBody ground="white" className={styles.page}>
        <div className={styles.group}>
          {['列表', ...Object.keys(groups)].map((name) => (
            <RoundedTextButton
              key={name}
              label={name}
              fill="surface"
              textStyle="ink28"
              onTap={() => route.push(`/samples/${name === '列表' ? 'list' : name}`)}
            />
          ))}
        </div>
      </PageBody>
    </>
  );
}

export default page(SamplesPage);
