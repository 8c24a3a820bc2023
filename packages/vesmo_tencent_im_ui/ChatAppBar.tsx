import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './ChatAppBar.module.css';

interface ChatAppBarProps {
  title: string;
  /** Names of groups are long: they begin beside the arrow. */
  isGroup?: boolean;
}

/** The dark head of all pages on which people talk. */
export function ChatAppBar({ title, isGroup = false }: ChatAppBarProps) {
  useLightStatusBar();
  return (
    <PageHeader background="var(--navy)" backIconColor="var(--tan)">
      <h1 className={`${styles.title} ${isGroup ? styles.group : ''}`} style={textStyle('white36Medium')}>
        {title}
      </h1>
    </PageHeader>
  );
}
