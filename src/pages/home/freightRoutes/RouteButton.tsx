import { observer } from 'mobx-react-lite';
import type { ChosenFreightRoute } from '#common/freightRoutes/ChosenFreightRoute.ts';
import { DownIcon } from '#kv_ui/DownIcon.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import styles from './RouteButton.module.css';

export interface RouteButtonProps {
  freight: ChosenFreightRoute;
  /** Sets the height, the margins and the colours. */
  className?: string;
  isOpen?: boolean;
  onTap: (button: Element) => void;
}

/** A button with the name of the selected route. It opens or closes the list of routes. */
export const RouteButton = observer(function RouteButton(props: RouteButtonProps) {
  const { freight, className = '', isOpen, onTap } = props;
  return (
    <button
      type="button"
      aria-label={freight.title ? undefined : '选择线路'}
      aria-expanded={isOpen}
      className={`${styles.button} ${className}`}
      onClick={({ currentTarget }) => onTap(currentTarget)}
    >
      <span>{shortened(freight.title)}</span>
      <DownIcon isUp={isOpen} />
    </button>
  );
});
