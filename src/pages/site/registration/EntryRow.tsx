import { observer } from 'mobx-react-lite';
import type { TextInputProps } from '#kv_component_library/fields/TextInput.tsx';
import { TextRow } from '#kv_component_library/fields/TextRow.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import type { Entries } from './registration.ts';
import { SiteRegistrationController } from './SiteRegistrationController.ts';

interface EntryRowProps extends Omit<TextInputProps, 'value' | 'onChange'> {
  entry: keyof Entries;
}

/** A form row for one text field of the application. */
export const EntryRow = observer(function EntryRow({ entry, ...input }: EntryRowProps) {
  const { registration, isEditable, type } = useController(SiteRegistrationController);
  return (
    <TextRow
      enterKeyHint="next"
      {...input}
      disabled={!isEditable}
      value={registration[entry]}
      onChange={(text) => type(entry, text)}
    />
  );
});
