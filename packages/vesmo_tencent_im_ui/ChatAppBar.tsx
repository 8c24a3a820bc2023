import { useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './ChatAppBar.module.css';

interface ChatAppBarProps {
  title: string;
  /** Names of groups are long: they begin beside the arrow. */
  isGroup?: boolean;
}

/** The dark head of all pages on which people talk. Its arrow leaves them, whatever is open there. */
export function ChatAppBar({ title, isGroup = false }: ChatAppBarProps) {
  const route = useRoute();
  useLightStatusBar();
  return (
    <PageHeader background="var(--navy)" backIconColor="var(--tan)" onBack={() => route.close()}>
      <h1 className={`${styles.title} ${isGroup ? styles.group : ''}`} style={textStyle('white36Medium')}>
        {title}
      </h1>
    </PageHeader>
  );
}
