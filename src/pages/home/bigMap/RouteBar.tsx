import { observer } from 'mobx-react-lite';
import backIcon from '#assets/images/other/normal_back.webp';
import { useController } from '#kv_component_library/navigation/page.ts';
import { RouteButton } from '../freightRoutes/RouteButton.tsx';
import { HomeController } from '../HomeController.ts';
import styles from './RouteBar.module.css';

interface RouteBarProps {
  /** Whether the list of routes is open below the bar. */
  isOpen: boolean;
  onBack: () => void;
  onTap: () => void;
}

/** Header with the selected route. */
export const RouteBar = observer(function RouteBar({ isOpen, onBack, onTap }: RouteBarProps) {
  const { freight } = useController(HomeController);
  return (
    <header className={styles.bar}>
      <button type="button" aria-label="返回" className={styles.back} onClick={onBack}>
        <span style={{ WebkitMaskImage: `url("${backIcon}")` }} />
      </button>
      <RouteButton freight={freight} className={styles.title} isOpen={isOpen} onTap={onTap} />
    </header>
  );
});
