import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './DropdownPanel.module.css';
import { MapPopupBubble } from './MapPopupBubble.tsx';

interface DropdownPanelProps {
  label: string;
  options: readonly string[];
  /** The index of the current option, or -1 if there is none. */
  selected: number;
  onSelect: (index: number) => void;
}

/** A box that shows the current option. A tap opens the list of options. */
export function DropdownPanel(props: DropdownPanelProps) {
  const choice = props.options[props.selected] ?? '';
  // Chinese characters are about twice as wide as Latin ones.
  const isLong = choice.replace(/[^ -~]/g, '--').length > 8;
  return (
    <MapPopupBubble {...props} width={216} className={styles.panel}>
      <span className={styles.choice} style={textStyle(isLong ? 'ink22Semibold' : 'ink32Semibold')}>
        {choice}
      </span>
    </MapPopupBubble>
  );
}
