/*
 * Shows a single wheel of texts in a bottom sheet and returns the position of the chosen one. The
 * sheet holds the index while the wheel turns and gives it to the route when the user taps "确定".
 * Without options a notice replaces the wheel and the button gets no handler, so no index is
 * returned for an empty list.
 */
import { useState } from 'react';
import noData from '#assets/images/other/conversation_no_data.webp';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './showWheelPickerSheet.module.css';
import { WheelPicker } from './WheelPicker.tsx';

interface WheelPickerSheetProps {
  title: string;
  /**
   * The result is a position in this array, so the caller should look it up in the same order.
   */
  options: readonly string[];
  /** The current option, on which the wheel starts. */
  selected?: string;
}

/** Asks the user to select one of the options. Returns its index. */
export function showWheelPickerSheet(
  opener: Opener,
  props: WheelPickerSheetProps,
): Promise<number | undefined> {
  return showBottomSheetDialog<number>(opener, <WheelPickerSheet {...props} />, {
    name: 'WheelPickerSheet',
    label: props.title,
    showClose: true,
  });
}

function WheelPickerSheet({ title, options, selected = '' }: WheelPickerSheetProps) {
  const route = useRoute<number>();
  // `indexOf` gives -1 for an option that isn't in the list, and `Math.max` turns that into the
  // first row. Among equal texts, the first one is selected.
  const [index, setIndex] = useState(Math.max(0, options.indexOf(selected)));
  return (
    <div className={styles.sheet}>
      <h2 className={styles.title} style={textStyle('ink32Semibold')}>
        {title}
      </h2>
      <div className={styles.options}>
        {options.length ? (
          <WheelPicker
            labels={[title]}
            columns={[options]}
            value={[index]}
            height={495}
            rowHeight={110}
            hasBand={false}
            onChange={([turned = 0]) => setIndex(turned)}
          />
        ) : (
          <EmptyNotice picture={noData} text="暂无可选项" />
        )}
      </div>
      <div className={styles.foot}>
        <RoundedTextButton
          label="确定"
          textStyle="white36Medium"
          fill="primary"
          height={96}
          radius={4}
          onTap={options.length ? () => route.close(index) : undefined}
        />
      </div>
    </div>
  );
}
