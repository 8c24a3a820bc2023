import { NavigatorView } from '#kv_component_library/navigation/NavigatorView.tsx';
import { OverlaysView } from '#kv_component_library/overlays/overlays.tsx';
import { Screen } from '#kv_ui/Screen.tsx';
import { TapOutsideUnfocus } from '#kv_ui/TapOutsideUnfocus.tsx';

export function App() {
  return (
    <Screen>
      <TapOutsideUnfocus>
        <NavigatorView />
      </TapOutsideUnfocus>
      <OverlaysView />
    </Screen>
  );
}
