import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import cameraIcon from '#assets/images/mine/mine_station_camera.webp';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { loadWithLoading } from '#kv_component_library/state/loadWithLoading.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { LongText } from '#kv_ui/LongText.tsx';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { GoodsCategory } from '#pages/goods/models.ts';
import { businessHours } from './businessHours.ts';
import type { MineController } from './MineController.ts';
import styles from './showSiteProfileSheet.module.css';

/** Shows the site as drivers see it, and lets the user change its picture. */
export async function showSiteProfileSheet(route: Route, mine: MineController): Promise<void> {
  const { siteDetail } = mine;
  if (!siteDetail.data && !(await loadWithLoading(route, siteDetail, '获取站点信息失败'))) return;
  await showBottomSheetDialog(route, <SiteProfileSheet mine={mine} />, {
    label: '站点资料',
    height: 750,
    dismissible: true,
  });
  mine.load();
}

const SiteProfileSheet = observer(function SiteProfileSheet({ mine }: { mine: MineController }) {
  const route = useRoute();
  const { siteServices, supplyCategories } = mine;
  const site = mine.siteDetail.data;
  const picture = fileDownloadUrl(site?.pictureFirst);
  const hours = businessHours(site);
  return (
    <>
      <div className={styles.site}>
        <button
          type="button"
          className={styles.picture}
          aria-label="更换站点图片"
          onClick={() => mine.changeSitePicture(route)}
        >
          {picture ? <ProductImage src={picture} /> : <LocalImage src={cameraIcon} width={48} height={48} />}
        </button>
        <div>
          <h3 style={textStyle('ink32Semibold')}>
            <LongText>{site?.siteName}</LongText>
          </h3>
          {hours && <TagLabel text={hours} textStyle="primary24" />}
        </div>
      </div>
      <p className={styles.address} style={textStyle('muted28')}>
        <LongText>{`${site?.region ?? ''}${site?.address ?? ''}`}</LongText>
      </p>
      <dl className={styles.facts}>
        {siteServices.length > 0 && (
          <Fact label="站点服务">{siteServices.map(({ dictLabel }) => dictLabel).join('、')}</Fact>
        )}
        <Fact label="可供应品类">{supplyCategories.map(nameOf).join('、')}</Fact>
        <Fact label="站点联系人">{site?.contactName}</Fact>
        <Fact label="联系电话">{site?.contactPhone}</Fact>
      </dl>
    </>
  );
});

const nameOf = ({ categoryCode, categoryName }: GoodsCategory) =>
  categoryCode === '100' ? `能源类(${categoryName})` : categoryName;

const Fact = ({ label, children }: { label: string; children: ReactNode }) => (
  <div>
    <dt style={textStyle('muted28')}>{label}</dt>
    <dd>
      <LongText>{children}</LongText>
    </dd>
  </div>
);
