import { useRoute } from '#kv_component_library/navigation/page.ts';
import { scrollToRow } from '#kv_ui/scrollToRow.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './DropdownList.module.css';

/** One option. */
export interface Choice {
  value: string;
  label: string;
  /** Additional text, shown only in lists. */
  note?: string;
}

export interface DropdownChoices {
  choices: readonly Choice[];
  /** The value of the current choice. */
  chosen: string;
}

/** Options of a drop-down panel in a list. A tap closes the panel with that `Choice`. */
export function DropdownList({ choices, chosen }: DropdownChoices) {
  const route = useRoute<Choice>();
  return (
    <div className={styles.list}>
      {choices.map((choice) => (
        <button
          type="button"
          key={choice.value}
          ref={choice.value === chosen ? scrollToRow : undefined}
          className={styles.choice}
          style={textStyle(choice.value === chosen ? 'primary32' : 'slate32')}
          aria-current={choice.value === chosen}
          onClick={() => route.close(choice)}
        >
          {choice.label}
          {choice.note && <small>{choice.note}</small>}
        </button>
      ))}
    </div>
  );
}
