import { useState } from 'react';
import { PlateKeyboard } from './PlateKeyboard.tsx';
import { TextInput, type TextInputProps } from './TextInput.tsx';

/** Text field for a licence plate. It opens the app's own keyboard instead of the phone's. */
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
          // The focus moved to another plate field, whose keyboard takes this one's place without an
          // animation.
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
