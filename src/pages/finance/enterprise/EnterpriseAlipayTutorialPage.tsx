import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { EnterpriseAlipayTutorialController } from './EnterpriseAlipayTutorialController.ts';
import styles from './EnterpriseAlipayTutorialPage.module.css';
import { enterpriseAccounts } from './enterpriseAccounts.ts';

/** In the order of `enterpriseAccounts`. */
const guides: readonly (readonly { title: string; text?: string }[])[] = [
  [
    { title: '准备材料', text: '营业执照、法人身份证、企业对公银行账户' },
    { title: '进入开通页', text: '登录支付宝商家平台，选择企业账户入驻' },
    { title: '填写认证', text: '上传营业执照与法人信息，完成企业实名认证' },
    { title: '绑定对公账户', text: '校验打款金额，激活企业支付宝账户' },
    { title: '等待审核', text: '1-3个工作日内完成，结果以短信通知' },
  ],
  [
    { title: '登录支付宝发票平台' },
    { title: '开通开票产品' },
    { title: '登录本省电子税务局或国家税务总局', text: '【乐企】服务平台授权乐企能力' },
    { title: '维护开票信息' },
    { title: '绑定收款账号' },
  ],
];

/** Explains how a company opens the required accounts. The user marks here that an account is open. */
function EnterpriseAlipayTutorialPage() {
  const { tab, isOpened, selectTab, markOpened } = useController(EnterpriseAlipayTutorialController);
  return (
    <>
      <PageHeader title="开通教程" />
      <p className={styles.note} style={textStyle('muted26')}>
        企业支付宝与乐企均为<em>线下开通</em>，完成后请在此标记
      </p>
      <SegmentTabBar
        titles={enterpriseAccounts.map(({ name }) => name)}
        selected={tab}
        onSelect={selectTab}
      />
      <PageBody className={styles.body}>
        <ol className={styles.steps}>
          {guides[tab]?.map(({ title, text }) => (
            <li key={title}>
              <h2 style={textStyle('ink30Medium')}>{title}</h2>
              {text && <p style={textStyle('muted26')}>{text}</p>}
            </li>
          ))}
        </ol>
      </PageBody>
      <BottomBar isRaised>
        <RoundedTextButton
          label={isOpened ? '已开通' : '我已线下完成，标记已开通'}
          onTap={isOpened ? undefined : markOpened}
        />
      </BottomBar>
    </>
  );
}

export default page(EnterpriseAlipayTutorialPage, [EnterpriseAlipayTutorialController]);
