/*
 * A button that clears the route selection through `choose(null)`, which also closes the page or
 * dialog around it.
 */
import { observer } from 'mobx-react-lite';
import { useController } from '#kv_component_library/navigation/page.ts';
import { RouteChoiceController } from './RouteChoiceController.ts';
import styles from './RouteRow.module.css';

/** The option for all routes, above the list. */
export const AllRoutesRow = observer(function AllRoutesRow({ isIndented }: { isIndented?: boolean }) {
  // `choose` works without its object, because the controller binds its methods.
  const { freight, choose } = useController(RouteChoiceController);
  return (
    <button
      type="button"
      className={`${styles.row} ${isIndented ? styles.indented : ''}`}
      aria-current={!freight.route}
      onClick={() => choose(null)}
    >
      {freight.allTitle}
    </button>
  );
});
