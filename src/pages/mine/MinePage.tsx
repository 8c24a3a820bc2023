import { observer } from 'mobx-react-lite';
import defaultPicture from '#assets/images/mine/site_default_bg.webp';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { PermissionGate } from '#common/views/PermissionGate.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import { NetOrAssetImage } from '#kv_ui/NetOrAssetImage.tsx';
import { EnterpriseAlipayCard } from '#pages/finance/enterprise/EnterpriseAlipayCard.tsx';
import { StaffCard } from '#pages/staff/StaffCard.tsx';
import { FundsCard } from './FundsCard.tsx';
import { InventorySummaryCard } from './InventorySummaryCard.tsx';
import { MineController } from './MineController.ts';
import { MineHeader } from './MineHeader.tsx';
import { MineMenu } from './MineMenu.tsx';
import styles from './MinePage.module.css';

/** The third tab: the site, its money, stock and staff, and links to everything else. */
export const MinePage = observer(function MinePage() {
  const mine = useController(MineController);
  const siteDetail = mine.siteDetail.data;
  const { dieselStock, room } = mine;
  const picture = (
    <NetOrAssetImage
      src={fileDownloadUrl(siteDetail?.pictureFirst) || defaultPicture}
      loading={<NetOrAssetImage src={defaultPicture} />}
    />
  );
  return (
    <div className={styles.page}>
      <div className={styles.band}>
        <div className={styles.sky}>{picture}</div>
        {picture}
      </div>
      <div className={styles.column}>
        <MineHeader />
        <EnterpriseAlipayCard />
        <div className={room?.credit ? styles.fundsRoom : undefined}>
          <FundsCard />
        </div>
        <div className={styles.rest}>
          {(dieselStock || room?.stock) && (
            <div className={room?.stock ? styles.stockRoom : undefined}>
              {dieselStock ? (
                <InventorySummaryCard
                  stock={dieselStock}
                  estimatedWriteOff={mine.estimatedWriteOff.data}
                  onHeaderTap={() => mine.route.push('/storage_records')}
                />
              ) : (
                // The site's details tell whether it has a stock.
                [mine.stock, mine.siteDetail].some(
                  ({ data, state }) => data === undefined && state === 'loading',
                ) && <ListFoot />
              )}
            </div>
          )}
          <PermissionGate permission="staff">
            <div className={styles.group}>
              <StaffCard staff={mine.staff} />
            </div>
          </PermissionGate>
          <MineMenu />
        </div>
      </div>
    </div>
  );
});
