import { energyPrice } from '#common/format/energyPrice.ts';
import { CountdownTimer } from '#kv_component_library/countdown/CountdownTimer.tsx';
import { formatCountdown } from '#kv_component_library/countdown/formatCountdown.ts';
import { ListCard } from '#kv_ui/ListCard.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { hasEnded, type PromotionPriceRecord } from './models.ts';
import styles from './PromotionCard.module.css';

interface PromotionCardProps {
  record: PromotionPriceRecord;
  /** Called when the promotion's time is over. */
  onEnded: () => void;
  /** Called when the user taps the button that ends the promotion, or deletes an ended one. */
  onTap: () => void;
}

export function PromotionCard({ record, onEnded, onTap }: PromotionCardProps) {
  const isEnded = hasEnded(record);
  const price = (value: number | null) => energyPrice(value, record.categoryCode);
  return (
    <ListCard className={`${styles.card} ${isEnded ? styles.ended : ''}`}>
      <header>
        <h3>{shortened(record.siteGoodsSkuName, 40)}</h3>
        <TagLabel text={isEnded ? '已完成' : '生效中'} textStyle={isEnded ? 'hint24' : 'cyan24'} />
      </header>
      <dl>
        <div>
          <dt>挂牌价</dt>
          <dd>{price(record.marketPrice)}</dd>
        </div>
        <div>
          <dt>优惠后价格</dt>
          <dd>{price(record.siteFinalPrice)}</dd>
        </div>
        <div>
          <dt>优惠金额</dt>
          <dd className={styles.amount}>{price(record.sitePromotionDiscountAmount)}</dd>
        </div>
      </dl>
      <footer>
        剩余时间
        {isEnded ? (
          <span>----</span>
        ) : (
          <CountdownTimer seconds={record.remainingTime ?? 0} onEnd={onEnded}>
            {(seconds) => (
              <span style={textStyle(`${urgency(seconds)}28Medium`)}>{formatCountdown(seconds)}</span>
            )}
          </CountdownTimer>
        )}
        <RoundedTextButton
          label={isEnded ? '删除' : '失效'}
          className={styles.button}
          height={60}
          fill={isEnded ? 'salmon' : 'primary'}
          textStyle="white28"
          onTap={onTap}
        />
      </footer>
    </ListCard>
  );
}

const day = 86_400;

/** Returns the colour for the remaining time. */
function urgency(seconds: number) {
  if (seconds >= 30 * day) return 'green';
  return seconds >= 7 * day ? 'orange' : 'salmon';
}
