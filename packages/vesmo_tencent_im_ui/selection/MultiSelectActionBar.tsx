import { observer } from 'mobx-react-lite';
import deleteIcon from '#assets/images/messages/actions/delete.webp';
import forwardEachIcon from '#assets/images/messages/actions/forward_each.webp';
import forwardMergedIcon from '#assets/images/messages/actions/forward_merged.webp';
import { useBackInterceptor, useController } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { MessageSelection } from './MessageSelection.ts';
import styles from './MultiSelectActionBar.module.css';

/** Actions for the selected messages. Replaces the input bar. */
export const MultiSelectActionBar = observer(function MultiSelectActionBar() {
  const { forwardSelected, confirmDelete, end } = useController(MessageSelection);
  useBackInterceptor(end);
  const actions = [
    { label: '逐条转发', icon: forwardEachIcon, run: () => forwardSelected(false) },
    { label: '合并转发', icon: forwardMergedIcon, run: () => forwardSelected(true) },
    { label: '删除', icon: deleteIcon, run: confirmDelete },
  ];
  return (
    <footer className={styles.bar}>
      {actions.map(({ label, icon, run }) => (
        <button key={label} type="button" onClick={run}>
          <LocalImage src={icon} width={80} height={80} />
          {label}
        </button>
      ))}
    </footer>
  );
});
