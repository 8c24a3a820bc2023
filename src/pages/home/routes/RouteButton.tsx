import { observer } from 'mobx-react-lite';
import { DownIcon } from '#kv_ui/DownIcon.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import styles from './RouteButton.module.css';
import type { RouteChooser } from './RouteChoiceController.ts';

export interface RouteButtonProps {
  chooser: Pick<RouteChooser, 'selectedRoute' | 'allRoutesTitle'>;
  /** Gives it height, margins and colours. */
  className?: string;
  isOpen?: boolean;
  onTap: (button: Element) => void;
}

/** Names the chosen route; a tap opens the list of routes, or closes it. */
export const RouteButton = observer(function RouteButton(props: RouteButtonProps) {
  const { chooser, className = '', isOpen, onTap } = props;
  const { selectedRoute, allRoutesTitle } = chooser;
  return (
    <button
      type="button"
      aria-expanded={isOpen}
      className={`${styles.button} ${className}`}
      onClick={({ currentTarget }) => onTap(currentTarget)}
    >
      <span>{shortened(selectedRoute ? selectedRoute.fromToArea : allRoutesTitle)}</span>
      <DownIcon isUp={isOpen} />
    </button>
  );
});
