/*
 * Wraps rows in a bottom sheet and waits until it has closed. The button inside closes the sheet
 * through its route, which settles the promise that the caller awaits.
 */
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { showBottomSheetDialog } from './dialogs.tsx';
import styles from './showAcknowledgeSheet.module.css';

interface AcknowledgeSheetProps {
  title: string;
  /**
   * The label is also the React key of its row, so labels must differ within a sheet.
   */
  rows: readonly (readonly [label: string, value: string])[];
  height?: number;
}

/**
 * Shows rows of labels and values to read. `height` is in design units; the default is 70 % of the screen.
 */
export async function showAcknowledgeSheet(
  opener: Opener,
  { title, rows, height = 1137 }: AcknowledgeSheetProps,
): Promise<void> {
  // Without `dismissible`, the sheet refuses the back key and ignores taps outside. The title
  // brings a bar with a close button, so the promise doesn't tell which button was used.
  await showBottomSheetDialog(opener, <AcknowledgeSheet rows={rows} />, { title, height });
}

function AcknowledgeSheet({ rows }: Pick<AcknowledgeSheetProps, 'rows'>) {
  const route = useRoute();
  return (
    <>
      <dl className={styles.rows}>
        {rows.map(([label, value]) => (
          <div key={label}>
            <dt style={textStyle('slate32')}>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      <BottomBar>
        <RoundedTextButton
          label="我已知悉"
          fill="primary"
          height={96}
          textStyle="white36Semibold"
          onTap={() => route.close()}
        />
      </BottomBar>
    </>
  );
}
