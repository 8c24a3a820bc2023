import type { ReactNode } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import { showBottomSheetDialog } from './dialogs.tsx';
import styles from './showActionSheet.module.css';

/**
 * Shows a list of options in a sheet. Returns the index of the tapped one, or undefined if the user chose
 * none.
 */
export const showActionSheet = (
  opener: Opener,
  options: readonly string[],
  { areActions = false, dismissible = true } = {},
): Promise<number | undefined> => showOptions(opener, { options, areActions }, dismissible);

/** Asks in a sheet before something is deleted. Returns whether the user confirmed. */
export const confirmDeletion = async (opener: Opener, message: string): Promise<boolean> =>
  (await showOptions(opener, { message, options: ['删除'], areActions: true }, true)) !== undefined;

function showOptions(
  opener: Opener,
  props: ActionSheetProps,
  dismissible: boolean,
): Promise<number | undefined> {
  const options = { dismissible, label: props.message };
  return showBottomSheetDialog(opener, <ActionSheet {...props} />, options);
}

interface ActionSheetProps {
  /** Shown above the options, which are red then, because they delete something. */
  message?: string;
  options: readonly string[];
  /** True if the options are actions, not values to choose from. */
  areActions?: boolean;
  /** By default, the sheet closes and returns the index. */
  onChoose?: (chosen: number) => void;
  /** Shown below the options, for example to explain why there are none. */
  children?: ReactNode;
}

/** The content of an action sheet. Use it directly if the options load while the sheet is open. */
export function ActionSheet(props: ActionSheetProps) {
  const route = useRoute<number>();
  const {
    message,
    options,
    areActions = false,
    onChoose = (chosen) => route.close(chosen),
    children,
  } = props;
  return (
    <div className={`${styles.sheet} ${areActions ? '' : styles.values}`}>
      {message && <p className={styles.message}>{message}</p>}
      <div className={styles.options}>
        {options.map((option, index) => (
          <button
            type="button"
            // biome-ignore lint/suspicious/noArrayIndexKey: the options don't change, and two may have the same text.
            key={index}
            className={styles.option}
            style={textStyle(message ? 'danger32' : 'slate32Regular')}
            onClick={() => onChoose(index)}
          >
            {option}
          </button>
        ))}
        {children}
      </div>
      <div className={styles.gap} />
      <button
        type="button"
        style={textStyle(areActions ? 'slate36Medium' : 'slate32Regular')}
        onClick={() => route.close()}
      >
        取消
      </button>
    </div>
  );
}
