import { useState } from 'react';
import { drop, inOrder, maxLength } from './inputRules.ts';
import { PlateKeyboard } from './PlateKeyboard.tsx';
import { TextInput, type TextInputProps } from './TextInput.tsx';

/** Also for plates that are pasted ("京a·12345") or typed on a desktop. No plate holds the letter I. */
export const plateRule = inOrder(
  drop(/[^0-9a-z\u4e00-\u9fa5]|i/gi),
  ({ text, cursor }) => ({ text: text.toUpperCase(), cursor }),
  maxLength(8),
);

/** A text box for a licence plate, with the app's own keyboard in place of the phone's. */
export function PlateInput(props: Omit<TextInputProps, 'inputMode'>) {
  const [field, setField] = useState<HTMLInputElement>();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <TextInput
        rule={plateRule}
        {...props}
        inputMode="none"
        onFocus={(event) => {
          setField(event.currentTarget);
          setIsOpen(true);
          props.onFocus?.(event);
        }}
        onBlur={(event) => {
          const { relatedTarget } = event;
          setIsOpen(false);
          // The keyboard of the next plate stands in the same place.
          if (relatedTarget instanceof HTMLInputElement && relatedTarget.inputMode === 'none') {
            setField(undefined);
          }
          props.onBlur?.(event);
        }}
      />
      {field && (
        <PlateKeyboard
          field={field}
          hasText={props.value !== ''}
          isOpen={isOpen}
          onClosed={() => setField(undefined)}
        />
      )}
    </>
  );
}
