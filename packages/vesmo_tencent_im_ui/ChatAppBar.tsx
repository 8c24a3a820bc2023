import { useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './ChatAppBar.module.css';

interface ChatAppBarProps {
  title: string;
  /** Places the title next to the back arrow, because names of groups are long. */
  isGroup?: boolean;
}

/** The dark header of all chat pages. Its back arrow closes the page even if a panel is open. */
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
