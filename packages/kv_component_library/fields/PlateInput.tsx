import { useState } from 'react';
import { PlateKeyboard } from './PlateKeyboard.tsx';
import { TextInput, type TextInputProps } from './TextInput.tsx';

/** A text box for a licence plate, with the app's own keyboard in place of the phone's. */
export function PlateInput(props: Omit<TextInputProps, 'inputMode'>) {
  const [field, setField] = useState<HTMLInputElement>();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <TextInput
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
