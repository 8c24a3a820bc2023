import { type ComponentProps, useState } from 'react';
import { PasswordEye } from '#kv_component_library/fields/PasswordEye.tsx';
import { TypedInputField } from '#kv_component_library/fields/TypedInputField.tsx';

/** Input field for a secret, such as a password. The text is hidden until the user taps the eye icon. */
export function SecretField(props: Omit<ComponentProps<typeof TypedInputField>, 'obscure' | 'trailing'>) {
  const [isVisible, setIsVisible] = useState(false);
  return (
    <TypedInputField
      {...props}
      obscure={!isVisible}
      trailing={<PasswordEye isVisible={isVisible} onToggle={() => setIsVisible(!isVisible)} />}
    />
  );
}
