import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './DropdownPanel.module.css';
import { MapPopupBubble } from './MapPopupBubble.tsx';

interface DropdownPanelProps {
  label: string;
  options: readonly string[];
  /** The place of the current choice; -1 shows none. */
  selected: number;
  onSelect: (index: number) => void;
}

/** A box with the current choice; a tap opens the others. */
export function DropdownPanel(props: DropdownPanelProps) {
  const choice = props.options[props.selected] ?? '';
  // Chinese signs are about twice as wide as others.
  const isLong = choice.replace(/[^ -~]/g, '--').length > 8;
  return (
    <MapPopupBubble {...props} width={216} className={styles.panel}>
      <span className={styles.choice} style={textStyle(isLong ? 'ink22Semibold' : 'ink32Semibold')}>
        {choice}
      </span>
    </MapPopupBubble>
  );
}
