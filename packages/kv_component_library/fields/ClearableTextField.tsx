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
  /** Called when the user taps the search key of the keyboard. */
  onSubmit?: (text: string) => void;
}

/** Text field with a clear button, for searches and short input. */
export function ClearableTextField(props: ClearableTextFieldProps) {
  const { showSearchIcon = false, onSubmit, className = '', ...input } = props;
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: TextInput renders the input; the label forwards taps beside the text.
    <label data-field className={`${styles.field} ${className}`} style={textStyle('ink26')}>
      {showSearchIcon && <LocalImage src={searchIcon} width={36} height={36} />}
      <TextInput
        enterKeyHint="search"
        waitsForComposition
        {...input}
        onKeyDown={(event) => {
          if (event.key !== 'Enter' || isComposing(event.nativeEvent)) return;
          const box = event.currentTarget;
          // Ends the composition of a word, so that `onChange` gets the complete text before `onSubmit`.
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
