import clearIcon from '#assets/images/other/ic_clear_input.webp';
import searchIcon from '#assets/images/other/ic_search_grey.webp';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './ClearableTextField.module.css';
import { isComposing } from './isComposing.ts';
import { keepFocus } from './keepFocus.ts';
import { TextInput, type TextInputProps } from './TextInput.tsx';

interface ClearableTextFieldProps extends Omit<TextInputProps, 'onSubmit'> {
  showSearchIcon?: boolean;
  /** The keyboard's search key. */
  onSubmit?: (text: string) => void;
}

/** A text box on a grey ground that a tap empties; for searches and short entries. */
export function ClearableTextField(props: ClearableTextFieldProps) {
  const { showSearchIcon = false, onSubmit, className = '', ...input } = props;
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the input lies in TextInput; a tap beside its text reaches it.
    <label data-field className={`${styles.field} ${className}`} style={textStyle('ink26')}>
      {showSearchIcon && <LocalImage src={searchIcon} width={36} height={36} />}
      <TextInput
        enterKeyHint="search"
        waitsForComposition
        {...input}
        onKeyDown={(event) => {
          if (event.key !== 'Enter' || isComposing(event.nativeEvent)) return;
          const box = event.currentTarget;
          // Ends a word that is still open: only now is it told.
          box.blur();
          onSubmit?.(box.value);
        }}
      />
      {input.value && !input.disabled && (
        <button ref={keepFocus} type="button" aria-label="清除" onClick={() => input.onChange('')}>
          <LocalImage src={clearIcon} width={30} height={30} />
        </button>
      )}
    </label>
  );
}
