import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TickRow } from '#kv_ui/TickRow.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { AccountCancellationController, noticeTitle } from './AccountCancellationController.ts';
import styles from './AccountCancellationView.module.css';

const notice = [
  '1、您可以通过隐私政策列明的联系方式联系我们要求注销账号，或在我们的产品中直接申请注销账号。',
  '2、敬请您注意并知悉，您提交注销申请后，我们将注销您的账号。',
  '3、注销账号后，您的账号将无法使用，账号内的所有资产和虚拟权益将被清空并视为自动放弃，平台不予退还或补偿。放弃的资产与权益包括但不限于：您在《Vesmo》平台中的身份权益、其他已产生但未消耗完毕的权益及资产或未来的预期收益等。',
  // An empty line.
  ' ',
].join('\n');

function AccountCancellationView() {
  const cancellation = useController(AccountCancellationController);
  const { agreed, toggleAgreed, openNoticeAgreement, confirmCancellation } = cancellation;
  return (
    <>
      <PageHeader title="注销账号" showShadow />
      <PageBody ground="white" className={styles.body}>
        <h2 style={textStyle('ink32Semibold')}>注销账号操作提醒</h2>
        <p style={textStyle('ink28')}>{notice}</p>
        <div className={styles.consent} style={textStyle('steel28')}>
          <TickRow checked={agreed} onChange={toggleAgreed}>
            已阅读并同意
          </TickRow>
          <button type="button" style={textStyle('primary28')} onClick={openNoticeAgreement}>
            《{noticeTitle}》
          </button>
        </div>
        <RoundedTextButton label="确认注销" onTap={confirmCancellation} />
      </PageBody>
    </>
  );
}

export default page(AccountCancellationView, [AccountCancellationController]);
