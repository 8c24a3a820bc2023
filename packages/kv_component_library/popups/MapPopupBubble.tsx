import { type ReactNode, useState } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { DownIcon } from '#kv_ui/DownIcon.tsx';
import { scrollToRow } from '#kv_ui/scrollToRow.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './MapPopupBubble.module.css';
import { showAnchoredPopup } from './showAnchoredPopup.tsx';

interface MapPopupBubbleProps {
  /** Describes the choice. Screen readers read it together with the current option. */
  label: string;
  /** If empty, the list doesn't open. */
  options: readonly string[];
  /** The index of the current option, or -1 if there is none. */
  selected: number;
  onSelect: (index: number) => void;
  /** Width of the list in design units. */
  width: number;
  /** Height of each option in design units. */
  rowHeight?: number;
  className?: string;
  /** Content of the button. By default, the selected option. */
  children?: ReactNode;
}

/** A button that shows the current option and opens a short list of options next to it. */
export function MapPopupBubble(props: MapPopupBubbleProps) {
  const { label, options, selected, onSelect, width, rowHeight = 86, className, children } = props;
  const route = useRoute();
  const [isOpen, setOpen] = useState(false);

  const open = async (button: Element) => {
    setOpen(true);
    const list = <OptionList options={options} selected={selected} rowHeight={rowHeight} />;
    const index = await showAnchoredPopup<number>(route, button, list, { width });
    setOpen(false);
    if (index !== undefined) onSelect(index);
  };
  return (
    <button
      type="button"
      aria-label={`${label} ${options[selected] ?? ''}`}
      aria-expanded={isOpen}
      className={className}
      disabled={!options.length}
      onClick={(event) => open(event.currentTarget)}
    >
      {children ?? options[selected]}
      <DownIcon isUp={isOpen} />
    </button>
  );
}

interface OptionListProps extends Pick<MapPopupBubbleProps, 'options' | 'selected'> {
  rowHeight: number;
}

function OptionList({ options, selected, rowHeight }: OptionListProps) {
  const route = useRoute<number>();
  return options.map((option, index) => (
    <button
      type="button"
      // biome-ignore lint/suspicious/noArrayIndexKey: an open list doesn't change, and two names may be equal.
      key={index}
      ref={index === selected ? scrollToRow : undefined}
      className={styles.option}
      style={{
        ...textStyle(index === selected ? 'primary28' : 'ink28'),
        minHeight: `calc(${rowHeight} * var(--h))`,
      }}
      aria-current={index === selected}
      onClick={() => route.close(index)}
    >
      {option}
    </button>
  ));
}
