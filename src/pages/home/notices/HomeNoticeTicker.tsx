import { observer } from 'mobx-react-lite';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { NoticeMarquee } from '#kv_component_library/views/NoticeMarquee.tsx';
import { HomeController } from '../HomeController.ts';
import styles from '../HomePage.module.css';
import { noticeLine } from './noticeLine.tsx';

/** The latest notices at the bottom of the home page, one after the other. */
export const HomeNoticeTicker = observer(function HomeNoticeTicker() {
  const route = useRoute();
  const { latestNotices } = useController(HomeController);
  const { list } = latestNotices;
  return (
    <div className={styles.ticker}>
      <NoticeMarquee
        notices={list.map(noticeLine).filter(Boolean)}
        newest={list[0]?.id}
        onTap={() => route.push('/message')}
      />
    </div>
  );
});
