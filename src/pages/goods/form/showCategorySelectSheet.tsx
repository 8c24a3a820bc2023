import { useState } from 'react';
import checkIcon from '#assets/images/home/goods_loc_check.webp';
import noData from '#assets/images/other/conversation_no_data.webp';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import type { Loaded } from '#kv_component_library/state/Loaded.ts';
import { LoadedView } from '#kv_component_library/views/LoadedView.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { MallGoodsCategory } from './models.ts';
import styles from './showCategorySelectSheet.module.css';

interface ChosenCategory {
  id: string;
  /** The names of both levels: "车辆养护/润滑油". */
  path: string;
}

/** Asks to which category goods belong: one of the second level. */
export const showCategorySelectSheet = (
  opener: Opener,
  categories: Loaded<MallGoodsCategory[] | null>,
  chosen: string | null,
): Promise<ChosenCategory | undefined> =>
  showBottomSheetDialog(
    opener,
    <LoadedView of={categories}>{(tree) => <Categories tree={tree} chosen={chosen} />}</LoadedView>,
    { title: '商品品类', height: 812, dismissible: true },
  );

function Categories({ tree, chosen }: { tree: readonly MallGoodsCategory[]; chosen: string | null }) {
  const route = useRoute<ChosenCategory>();
  const [marked, setMarked] = useState(chosen);
  const holds = ({ childCategoryTreeList }: MallGoodsCategory) =>
    childCategoryTreeList.some(({ id }) => id === marked);
  const [tapped, setTapped] = useState('');
  const open = tree.find(({ id }) => id === tapped) ?? tree.find(holds) ?? tree[0];

  const confirm = () => {
    const parent = tree.find(holds);
    const child = parent?.childCategoryTreeList.find(({ id }) => id === marked);
    if (parent && child) {
      route.close({ id: child.id, path: `${parent.categoryName.trim()}/${child.categoryName.trim()}` });
    }
  };

  if (!tree.length) return <EmptyNotice picture={noData} text="暂无可选的商品品类" />;
  return (
    <>
      <div className={styles.columns}>
        <div className={styles.first}>
          {tree.map((category) => (
            <button
              type="button"
              key={category.id}
              style={textStyle(category === open ? 'primary28' : 'graphite28')}
              aria-pressed={category === open}
              onClick={() => setTapped(category.id)}
            >
              {category.categoryName}
            </button>
          ))}
        </div>
        <div className={styles.second}>
          {open?.childCategoryTreeList.map(({ id, categoryName }) => (
            <button
              type="button"
              key={id}
              style={textStyle(id === marked ? 'primary28' : 'ink28')}
              aria-pressed={id === marked}
              onClick={() => setMarked(id)}
            >
              <span>{categoryName}</span>
              {id === marked && <LocalImage src={checkIcon} width={24} height={24} />}
            </button>
          ))}
        </div>
      </div>
      <BottomBar>
        <RoundedTextButton label="确定" onTap={tree.some(holds) ? confirm : undefined} />
      </BottomBar>
    </>
  );
}
