import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SheetTitleBar } from '#kv_ui/SheetTitleBar.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { showBottomSheetDialog } from './dialogs.tsx';
import styles from './showAcknowledgeSheet.module.css';

interface AcknowledgeSheetProps {
  title: string;
  rows: readonly (readonly [label: string, value: string])[];
}

/** Facts to read, in pairs; `height` in design units, 70 % of the screen without it. */
export async function showAcknowledgeSheet(
  opener: Opener,
  { height = 1137, ...sheet }: AcknowledgeSheetProps & { height?: number },
): Promise<void> {
  await showBottomSheetDialog(opener, <AcknowledgeSheet {...sheet} />, {
    height,
    dismissible: true,
    label: sheet.title,
  });
}

function AcknowledgeSheet({ title, rows }: AcknowledgeSheetProps) {
  const route = useRoute();
  return (
    <div className={styles.sheet}>
      <SheetTitleBar title={title} onClose={() => route.close()} />
      <dl className={styles.rows}>
        {rows.map(([label, value]) => (
          <div key={label}>
            <dt style={textStyle('slate32')}>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      <div className={styles.foot}>
        <RoundedTextButton
          label="我已知悉"
          fill="primary"
          height={96}
          textStyle="white36Semibold"
          onTap={() => route.close()}
        />
      </div>
    </div>
  );
}
