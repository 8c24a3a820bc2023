import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import { showBottomSheetDialog } from './dialogs.tsx';
import styles from './showActionSheet.module.css';

/** Options below each other in a sheet; answers the place of the tapped one, or undefined. */
export function showActionSheet(opener: Opener, options: readonly string[]): Promise<number | undefined> {
  return showBottomSheetDialog(opener, <OptionActionSheet options={options} />, { dismissible: true });
}

function OptionActionSheet({ options }: { options: readonly string[] }) {
  const route = useRoute<number>();
  return (
    <div className={styles.sheet}>
      <div className={styles.options}>
        {options.map((option, index) => (
          <button
            type="button"
            // biome-ignore lint/suspicious/noArrayIndexKey: the options stay as they are, and may read the same.
            key={index}
            className={styles.option}
            style={textStyle('slate32Regular')}
            onClick={() => route.close(index)}
          >
            {option}
          </button>
        ))}
      </div>
      <div className={styles.gap} />
      <button type="button" style={textStyle('slate36Medium')} onClick={() => route.close()}>
        取消
      </button>
    </div>
  );
}
