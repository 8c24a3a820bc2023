import questionIcon from '#assets/images/mine/pay_pwd_question_icon.webp';
import picture from '#assets/images/mine/pay_pwd_top_image.webp';
import { maskPhone } from '#common/format/maskPhone.ts';
import { page, useBackInterceptor, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { NewPasswordFields } from './NewPasswordFields.tsx';
import { PhoneProofFields } from './PhoneProofFields.tsx';
import { FormPicture, SecurityForm } from './SecurityForm.tsx';
import { SetPayPwdController } from './SetPayPwdController.ts';
import styles from './SetPayPwdPage.module.css';
import { showTradePasswordWhyDialog } from './showTradePasswordWhyDialog.tsx';

/** Sets or changes the trade password, which protects the site's money. */
function SetPayPwdPage() {
  const route = useRoute();
  const form = useController(SetPayPwdController);
  const { isSet, upView, proof, newPassword, canSubmit, submit, leave } = form;
  useBackInterceptor(leave);
  return (
    <>
      <PageHeader title={isSet ? '修改交易密码' : '设置交易密码'} />
      <SecurityForm
        buttonLabel={upView === 'setting' ? '确认' : '下一步'}
        disabled={!canSubmit}
        onSubmit={submit}
      >
        <FormPicture>
          <LocalImage src={picture} width={280} height={120} />
        </FormPicture>
        {!isSet && (
          <button
            type="button"
            className={styles.why}
            style={textStyle('ink28')}
            onClick={() => showTradePasswordWhyDialog(route)}
          >
            <LocalImage src={questionIcon} width={32} height={32} />
            为什么要设置交易密码？
          </button>
        )}
        <PhoneProofFields proof={proof} shownPhone={maskPhone(proof.telephone)} registered />
        <div className={styles.gap} />
        <NewPasswordFields entry={newPassword} />
      </SecurityForm>
    </>
  );
}

export default page(SetPayPwdPage, [SetPayPwdController], 'account');
