import { observer } from 'mobx-react-lite';
import bankCardIcon from '#assets/images/mine/bankcardIcon_.webp';
import goodsManageIcon from '#assets/images/mine/icon_mine_goods_manage.webp';
import stockIcon from '#assets/images/mine/icon_mine_stock.webp';
import platformGoodsIcon from '#assets/images/mine/icon_mine_trovik_goods.webp';
import addressIcon from '#assets/images/mine/mine_new_address.webp';
import marketingIcon from '#assets/images/mine/mine_new_gift.webp';
import hotlineIcon from '#assets/images/mine/mine_new_kefu.webp';
import qrCodeIcon from '#assets/images/mine/mine_new_qrcode.webp';
import recordIcon from '#assets/images/mine/mine_new_record.webp';
import settingIcon from '#assets/images/mine/mine_setting.webp';
import noticeIcon from '#assets/images/mine/site_notice_icon.webp';
import { settings } from '#common/settings.ts';
import { confirmCallHotline } from '#common/views/confirmCallHotline.ts';
import type { PageWithoutArguments } from '#kv_component_library/navigation/Pages.ts';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { ArrowMenuRow } from '#kv_ui/ArrowMenuRow.tsx';
import { openSiteQrCodeDialog } from '#pages/site/poster/openSiteQrCodeDialog.tsx';
import { MineController } from './MineController.ts';
import styles from './MinePage.module.css';
import { openSiteNoticeEditor } from './openSiteNoticeEditor.tsx';

export const MineMenu = observer(function MineMenu() {
  const route = useRoute();
  const { platformGoods, room } = useController(MineController);
  const open = (name: PageWithoutArguments) => () => route.push(name);
  return (
    <>
      <nav className={styles.group}>
        {platformGoods.data?.list.length ? (
          <ArrowMenuRow title="供应链商品" icon={platformGoodsIcon} onTap={open('/trovikGoodsPage')} />
        ) : (
          room?.platformGoods && <div className={styles.rowRoom} />
        )}
        <ArrowMenuRow title="商品管理" icon={goodsManageIcon} onTap={open('/shopGoodsManagePage')} />
        <ArrowMenuRow title="库存记录" icon={stockIcon} onTap={open('/inventoryManagementPage')} />
        <ArrowMenuRow title="站点二维码" icon={qrCodeIcon} onTap={() => openSiteQrCodeDialog(route)} />
        <ArrowMenuRow title="站点公告" icon={noticeIcon} onTap={() => openSiteNoticeEditor(route)} />
        <ArrowMenuRow title="银行卡" icon={bankCardIcon} onTap={open('/bankcard_list_view')} />
        <ArrowMenuRow title="收支记录" icon={recordIcon} onTap={open('/receipt_payment_view')} />
        <ArrowMenuRow title="营销记录" icon={marketingIcon} onTap={open('/releaseMarketRecordsNewView')} />
        <ArrowMenuRow title="地址薄" icon={addressIcon} onTap={open('/addressBookListPage')} />
      </nav>
      <nav className={styles.group}>
        <ArrowMenuRow title="设置" icon={settingIcon} onTap={open('/setting')} />
        <ArrowMenuRow
          title="专属客服"
          icon={hotlineIcon}
          value={settings.hotline}
          showArrow={false}
          onTap={() => confirmCallHotline(route, '请拨打平台客服电话')}
        />
      </nav>
    </>
  );
});
