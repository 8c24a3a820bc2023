import { observer } from 'mobx-react-lite';
import type { Query } from '#kv_component_library/state/Query.ts';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import { RetryLine } from './RetryLine.tsx';

/** Shown instead of a list of options that is still loading or failed to load. */
export const MissingOptions = observer(function MissingOptions({ of }: { of: Query<unknown> }) {
  return !of.data && of.state === 'loading' ? <ListFoot /> : <RetryLine of={[of]} />;
});
