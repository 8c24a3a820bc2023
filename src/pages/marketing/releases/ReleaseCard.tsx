import { observer } from 'mobx-react-lite';
import { CountdownTimer } from '#kv_component_library/countdown/CountdownTimer.tsx';
import { formatCountdown } from '#kv_component_library/countdown/formatCountdown.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { ListCard } from '#kv_ui/ListCard.tsx';
import { LongText } from '#kv_ui/LongText.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { hasEnded, isRunning, type MarketingReleaseRecord } from './models.ts';
import styles from './ReleaseCard.module.css';
import { ReleaseMarketRecordsController } from './ReleaseMarketRecordsController.ts';
import { kilometres } from './releaseTexts.ts';

export const ReleaseCard = observer(function ReleaseCard({ record }: { record: MarketingReleaseRecord }) {
  const records = useController(ReleaseMarketRecordsController);
  const { createTime, description, promoteRadius, vehicleCount } = record;
  const runs = isRunning(record);
  return (
    <ListCard className={`${styles.card} ${runs ? '' : styles.ended}`}>
      <header>
        创建时间：{createTime}
        <TagLabel text={runs ? '生效中' : '已结束'} textStyle={runs ? 'green24' : 'hint24'} />
      </header>
      <dl>
        <dt>营销内容</dt>
        <dd>
          <LongText>{description}</LongText>
        </dd>
        <dt>营销期限</dt>
        <dd>
          {runs && (
            <CountdownTimer seconds={record.remainingTime ?? 0} onEnd={records.reloadSoon}>
              {(seconds) => <RemainingTime seconds={seconds} />}
            </CountdownTimer>
          )}
          {hasEnded(record) && '--'}
        </dd>
        <dt>线路推广</dt>
        <dd>{promoteRadius === null ? '否' : `半径${kilometres(promoteRadius)}`}</dd>
        {!!vehicleCount && (
          <>
            <dt>已推送车辆</dt>
            <dd>{vehicleCount}辆</dd>
          </>
        )}
      </dl>
      {(runs || hasEnded(record)) && (
        <RoundedTextButton
          label={runs ? '失效' : '删除'}
          className={styles.button}
          height={64}
          fill={runs ? 'primary' : 'salmon'}
          textStyle="white28"
          onTap={() => (runs ? records.end(record) : records.delete(record))}
        />
      )}
    </ListCard>
  );
});

const RemainingTime = ({ seconds }: { seconds: number }) =>
  seconds > 0 ? (
    <span style={textStyle('coral28')}>剩余{formatCountdown(seconds)}</span>
  ) : (
    <span style={textStyle('hint28')}>--</span>
  );
