import { observer } from 'mobx-react-lite';
import type { Loaded } from '#kv_component_library/state/Loaded.ts';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import { RetryLine } from './RetryLine.tsx';

/** What there is to choose from is on its way, or could not be had. */
export const MissingOptions = observer(function MissingOptions({ of }: { of: Loaded<unknown> }) {
  return !of.data && of.state === 'loading' ? <ListFoot /> : <RetryLine of={[of]} />;
});
