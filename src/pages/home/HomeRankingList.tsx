import { observer } from 'mobx-react-lite';
import first from '#assets/images/home/rank_one.webp';
import third from '#assets/images/home/rank_three.webp';
import second from '#assets/images/home/rank_two.webp';
import errorPicture from '#assets/images/ic_load_error.webp';
import noPicture from '#assets/images/mine/site_default_bg.webp';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { NetOrAssetImage } from '#kv_ui/NetOrAssetImage.tsx';
import { Trend } from '#kv_ui/Trend.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { HomeController } from './HomeController.ts';
import styles from './HomeRankingList.module.css';

const medals = [first, second];

/** The sites with the most redeemed orders. */
export const HomeRankingList = observer(function HomeRankingList() {
  const { data } = useController(HomeController).ranking;
  if (!data?.length) return null;
  return (
    <section className={styles.ranking}>
      <h2 style={textStyle('ink32Semibold')}>站点核销榜</h2>
      <ol>
        {data.map(({ distributionName, goodsNumTotal, img, rankFluctuation }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a row stands for a rank, not for a site.
          <li key={index}>
            <LocalImage src={medals[index] ?? third} width={48} height={59} className={styles.medal} />
            <SitePicture url={fileDownloadUrl(img)} />
            <div className={styles.texts}>
              <p className={styles.name} style={textStyle('ink28Medium')}>
                <span>{distributionName}</span>
                <Trend change={rankFluctuation}>{Math.abs(rankFluctuation ?? 0)}</Trend>
              </p>
              <p style={textStyle('secondary24')}>
                核销油气量/L <b>{goodsNumTotal === null ? '0' : goodsNumTotal && `${goodsNumTotal}+`}</b>
              </p>
            </div>
          </li>
        ))}
      </ol>
    </section>
  );
});

function SitePicture({ url }: { url: string }) {
  if (!url) {
    return (
      <img src={noPicture} alt="" draggable={false} className={`${styles.picture} ${styles.noPicture}`} />
    );
  }
  const fallback = <span className={styles.fallback} style={{ WebkitMaskImage: `url("${errorPicture}")` }} />;
  return (
    <span className={styles.picture}>
      <NetOrAssetImage src={url} failed={fallback} />
    </span>
  );
}
