import { settings } from '#common/settings.ts';
import { appUpdate } from '#common/update/AppUpdateController.tsx';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { AboutCargoOwnerController } from './AboutCargoOwnerController.ts';
import styles from './AboutCargoOwnerView.module.css';

const paragraphs = [
  'Vesmo平台后市场是一款集成了可视化展示、订单管理、商品管理与数据分析等核心功能的综合性功能App。',
  '通过平台可直观监测供应链各环节的动态。包含库存、订单、物流等。并以图表、仪表板或地图等多种方式呈现。',
  '平台提供了完善的订单管理功能，用户可以轻松管理订单信息，实时跟踪订单状态，确保订单处理的准确性和及时性。同时，平台还支持多种订单处理策略，如自动分配、优先级处理等，以满足不同企业的需求。',
  '平台提供的商品管理功能可以帮助用户详细查询、管理商品信息。',
  'Vesmo平台通过集成数据分析功能，为用户提供丰富的数据资源和深入的洞察。用户可以通过数据分析，了解站点的运营情况、客户下单情况等，从而推动业绩提升。',
  '无论是大型企业还是中小型企业，都可以通过Vesmo平台实现供应链的高效运作与可靠保障，进而推动业绩的显著提升。',
];

const checkForUpdate = () => appUpdate.checkForUpdate({ manual: true });

function AboutCargoOwnerView() {
  const route = useRoute();
  const { version, hasUpdate, openQualifications } = useController(AboutCargoOwnerController);
  const openFilingQuery = () =>
    void route.push('/contract_detail_view', {
      title: 'ICP/IP 地址/域名...',
      url: settings.icpQueryUrl,
      coversScreen: true,
    });
  return (
    <>
      <PageHeader title="关于Vesmo后市场" />
      <PageBody className={styles.content}>
        <div className={styles.version}>
          <strong style={textStyle('ink32Bold')}>{version && `V${version}`}</strong>
          {hasUpdate.data && (
            <button type="button" style={textStyle('primary28')} onClick={checkForUpdate}>
              检查更新
            </button>
          )}
          {hasUpdate.data === false && <span style={textStyle('subtle28')}>最新版本</span>}
          <RetryLine of={[hasUpdate]} />
        </div>
        {paragraphs.map((text) => (
          <p key={text} style={textStyle('steel24')}>
            {text}
          </p>
        ))}
        <div className={styles.legal}>
          <button type="button" style={textStyle('primary28')} onClick={openQualifications}>
            《Vesmo资质》
          </button>
          <button type="button" style={textStyle('steel24')} onClick={openFilingQuery}>
            备案号：{settings.icpNumber}
          </button>
        </div>
      </PageBody>
    </>
  );
}

export default page(AboutCargoOwnerView, [AboutCargoOwnerController]);
