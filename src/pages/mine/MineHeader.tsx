import { observer } from 'mobx-react-lite';
import messageIcon from '#assets/images/mine/ic_message.webp';
import penIcon from '#assets/images/mine/mine_new_pen.webp';
import { MainMessageController } from '#common/core/controller/MainMessageController.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { queriesOf } from '#kv_component_library/state/Query.ts';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RedDotBadge } from '#kv_ui/RedDotBadge.tsx';
import { StarRating } from '#kv_ui/StarRating.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { readSiteInfo, siteScore } from '#pages/site/models.ts';
import { businessHours } from './businessHours.ts';
import { MineController } from './MineController.ts';
import styles from './MineHeader.module.css';
import { showSiteProfileSheet } from './showSiteProfileSheet.tsx';

/** The logged-in user, and the site as drivers see it. */
export const MineHeader = observer(function MineHeader() {
  const route = useRoute();
  const mine = useController(MineController);
  const { unreadTotal } = useController(MainMessageController);
  const site = readSiteInfo();
  const hours = businessHours(mine.siteDetail.data);
  return (
    <>
      <header className={styles.greeting}>
        <div>
          <h1 style={textStyle('ink36Semibold')}>您好，{site?.siteName}</h1>
          <p style={textStyle('body26')}>登录账号：{currentAccount().accountName}</p>
        </div>
        <button
          type="button"
          aria-label={unreadTotal > 0 ? '消息 有未读消息' : '消息'}
          onClick={() => route.push('/message')}
        >
          <LocalImage src={messageIcon} width={48} height={48} />
          <RedDotBadge count={unreadTotal} className={styles.dot} />
        </button>
      </header>
      <section className={styles.site}>
        <div className={styles.retry}>
          <RetryLine of={queriesOf(mine)} />
        </div>
        <div className={styles.name}>
          <h2 style={textStyle('ink32Semibold')}>{site?.siteName}</h2>
          {hours && <TagLabel text={hours} textStyle="primary24" />}
          <button type="button" aria-label="站点资料" onClick={() => showSiteProfileSheet(route, mine)}>
            <LocalImage src={penIcon} width={40} height={40} />
          </button>
        </div>
        <p className={styles.address} style={textStyle('muted26')}>
          {shortened(site?.region)}
          {shortened(site?.address)}
        </p>
        <p className={styles.score} style={textStyle('orange28Semibold')}>
          {siteScore()}
          <StarRating score={Number(siteScore())} size={40} empty="line" />
        </p>
      </section>
    </>
  );
});
