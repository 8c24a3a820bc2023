/*
 * Lets the user pick a category from two columns, main categories on the left and their
 * subcategories on the right. The sheet holds the current choice and closes its route with it,
 * while the columns keep the marks and report each new choice upwards. The promise of the opening
 * function then delivers that choice.
 */
import { useState } from 'react';
import checkIcon from '#assets/images/home/goods_loc_check.webp';
import noData from '#assets/images/other/conversation_no_data.webp';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import type { Query } from '#kv_component_library/state/Query.ts';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SheetTitleBar } from '#kv_ui/SheetTitleBar.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { MallGoodsCategory } from './models.ts';
import styles from './showCategorySelectSheet.module.css';

type Named = Pick<MallGoodsCategory, 'id' | 'categoryName'>;

interface ChosenCategory {
  id: string;
  /** The names of both levels: "车辆养护/润滑油". */
  path: string;
}

/** Asks for the category of goods. Returns a category of the second level. */
export const showCategorySelectSheet = (
  opener: Opener,
  categories: Query<MallGoodsCategory[] | null>,
  chosen: string | null,
): Promise<ChosenCategory | undefined> =>
  showBottomSheetDialog(opener, <CategorySelectSheet categories={categories} chosen={chosen} />, {
    label: title,
    height: 812,
    dismissible: 'byKey',
  });

/**
 * May stand below the function that uses it, because it is read when the sheet is opened and not
 * while the module loads.
 */
const title = '商品品类';

interface CategorySelectSheetProps {
  categories: Query<MallGoodsCategory[] | null>;
  chosen: string | null;
}

function CategorySelectSheet({ categories, chosen }: CategorySelectSheetProps) {
  const route = useRoute<ChosenCategory>();
  // Stays undefined until a subcategory is marked by a tap. The category that was chosen before is
  // marked in the list but not copied here, so finishing without a tap closes the sheet without a
  // choice.
  const [choice, setChoice] = useState<ChosenCategory>();
  const finish = () => route.close(choice);
  return (
    <>
      {/* Closing the sheet here also confirms the selection. */}
      <SheetTitleBar title={title} onClose={finish} />
      <QueryView of={categories}>
        {(tree) => <Categories tree={tree} chosen={chosen} onChoose={setChoice} onFinish={finish} />}
      </QueryView>
    </>
  );
}

interface CategoriesProps {
  tree: readonly MallGoodsCategory[];
  chosen: string | null;
  onChoose: (choice: ChosenCategory) => void;
  onFinish: () => void;
}

function Categories({ tree, chosen, onChoose, onFinish }: CategoriesProps) {
  /** Ids of the marked subcategories. Each main category has its own mark. */
  const [marked, setMarked] = useState(chosen ? [chosen] : []);
  // Returns the marked subcategory of a main category, or undefined. It also serves as the
  // condition for find and some.
  const markedIn = ({ childCategoryTreeList }: MallGoodsCategory) =>
    childCategoryTreeList.find(({ id }) => marked.includes(id));
  const [tapped, setTapped] = useState('');
  // Before the first tap, the main category with the chosen subcategory is open, or else the first
  // one. It is undefined for an empty tree.
  const open = tree.find(({ id }) => id === tapped) ?? tree.find(markedIn) ?? tree[0];

  const mark = (parent: MallGoodsCategory, { id, categoryName }: Named) => {
    // Replaces the mark within this main category and keeps the others. If a1 and b1 are marked in
    // A and B, tapping a2 in A gives b1 and a2. Without a previous mark, the filter removes
    // nothing.
    setMarked([...marked.filter((other) => other !== markedIn(parent)?.id), id]);
    onChoose({ id, path: `${parent.categoryName.trim()}/${categoryName.trim()}` });
  };
  /** Opens a main category and selects its marked subcategory again. */
  const show = (category: MallGoodsCategory) => {
    setTapped(category.id);
    const child = markedIn(category);
    // Reports the choice again, because the last reported one may belong to another main category.
    // After a1 in A and b1 in B, returning to A makes a1 the choice. A main category without a
    // mark leaves the choice as it was.
    if (child) mark(category, child);
  };

  // Must stay below the useState calls, since React needs the same hooks in each render.
  if (!tree.length) return <EmptyNotice picture={noData} text="暂无可选的商品品类" />;
  // The button gets its onTap as soon as a main category in the tree contains a mark. A chosen id
  // that the tree no longer contains doesn't count.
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
              onClick={() => show(category)}
            >
              {category.categoryName}
            </button>
          ))}
        </div>
        <div className={styles.second}>
          {open?.childCategoryTreeList.map((child) => (
            <button
              type="button"
              key={child.id}
              style={textStyle(marked.includes(child.id) ? 'primary28' : 'ink28')}
              aria-pressed={marked.includes(child.id)}
              onClick={() => mark(open, child)}
            >
              <span>{child.categoryName}</span>
              {marked.includes(child.id) && <LocalImage src={checkIcon} width={24} height={24} />}
            </button>
          ))}
        </div>
      </div>
      <BottomBar>
        <RoundedTextButton label="确定" onTap={tree.some(markedIn) ? onFinish : undefined} />
      </BottomBar>
    </>
  );
}
