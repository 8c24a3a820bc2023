import type { ReactNode } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import { showBottomSheetDialog } from './dialogs.tsx';
import styles from './showActionSheet.module.css';

/** Options below each other in a sheet; answers the place of the tapped one, or undefined. */
export const showActionSheet = (
  opener: Opener,
  options: readonly string[],
  { areActions = false, dismissible = true } = {},
): Promise<number | undefined> => showOptions(opener, { options, areActions }, dismissible);

/** Asks in a sheet before something is deleted: true when the user is sure. */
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
  /** Stands above the options, which lead to a loss then. */
  message?: string;
  options: readonly string[];
  /** They are things to do, not values to choose from. */
  areActions?: boolean;
  /** As a rule the sheet answers the place. */
  onChoose?: (chosen: number) => void;
  /** Says why there are no options. */
  children?: ReactNode;
}

/** What such a sheet holds, for options that come only while it is open. */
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
            // biome-ignore lint/suspicious/noArrayIndexKey: the options stay as they are, and may read the same.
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
