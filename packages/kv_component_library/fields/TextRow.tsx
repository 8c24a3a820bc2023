import { type ReactNode, useId } from 'react';
import { FormRow, type FormRowProps } from '#kv_ui/FormRow.tsx';
import { TextInput, type TextInputProps } from './TextInput.tsx';

export interface TextRowProps extends TextInputProps, Pick<FormRowProps, 'look' | 'isRequired'> {
  /** Shown after the text, such as a unit or a button that sends a code. */
  trailing?: ReactNode;
}

/** A form row with a text field. */
export function TextRow({ look, isRequired, trailing, ...input }: TextRowProps) {
  const id = useId();
  return (
    <FormRow look={look} label={input.label} htmlFor={id} isRequired={isRequired}>
      <TextInput id={id} {...input} />
      {trailing}
    </FormRow>
  );
}
