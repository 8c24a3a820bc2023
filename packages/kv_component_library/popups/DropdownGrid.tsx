import { useState } from 'react';
import checkIcon from '#assets/images/home/goods_loc_check.webp';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './DropdownGrid.module.css';
import type { Choice, DropdownChoices } from './DropdownList.tsx';

/**
 * Options of a drop-down panel in a grid. Closes the panel with the confirmed `Choice`; "重置" selects the
 * first one.
 */
export function DropdownGrid({ choices, chosen }: DropdownChoices) {
  const route = useRoute<Choice>();
  const [marked, setMarked] = useState(chosen);
  return (
    <>
      <div className={styles.grid}>
        {choices.map(({ value, label }) => (
          <button
            type="button"
            key={value}
            className={styles.choice}
            style={textStyle(value === marked ? 'primary26' : 'slate26')}
            aria-pressed={value === marked}
            onClick={() => setMarked(value)}
          >
            {label}
            {value === marked && (
              <LocalImage src={checkIcon} width={24} height={24} className={styles.check} />
            )}
          </button>
        ))}
      </div>
      <div className={styles.buttons}>
        <RoundedTextButton
          label="重置"
          height={96}
          fill="surface"
          textStyle="hint28"
          onTap={() => route.close(choices[0])}
        />
        <RoundedTextButton
          label="确定"
          height={96}
          fill="primary"
          textStyle="white28"
          onTap={() => route.close(choices.find(({ value }) => value === marked))}
        />
      </div>
    </>
  );
}
