import { observer } from 'mobx-react-lite';
import { energyPrice } from '#common/format/energyPrice.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { ListCard } from '#kv_ui/ListCard.tsx';
import { LongText } from '#kv_ui/LongText.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import styles from './BargainPriceCard.module.css';
import { BargainRecordsController } from './BargainRecordsController.ts';
import type { BargainPrice } from './models.ts';

export const BargainPriceCard = observer(function BargainPriceCard({ record }: { record: BargainPrice }) {
  const { status, edit, end } = useController(BargainRecordsController);
  const { siteName, spuName, siteBargainStartTime, siteBargainEndTime, siteBargainPrice } = record;
  return (
    <ListCard className={styles.card}>
      <header>
        <h2>{siteName}</h2>
        <span>{spuName}</span>
      </header>
      <p>
        {siteBargainStartTime}&nbsp; - {siteBargainEndTime}
      </p>
      <p>
        专线特价：
        <strong>{energyPrice(siteBargainPrice, record.categoryCode)}</strong>
      </p>
      <div className={styles.content}>
        营销内容：
        <p>
          <LongText>{record.description}</LongText>
        </p>
      </div>
      {status !== 'end' && (
        <footer>
          <RoundedTextButton
            label="编辑"
            height={64}
            border="primary"
            textStyle="primary28Semibold"
            onTap={() => edit(record)}
          />
          <RoundedTextButton
            label="失效"
            height={64}
            fill="surface"
            textStyle="ink28"
            onTap={() => end(record)}
          />
        </footer>
      )}
    </ListCard>
  );
});
