import picture from '#assets/images/mine/pay_pwd_top_image.webp';
import { page, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './SetLoginPwdChoiceView.module.css';

/** Lists the ways to change the login password. At the moment, there is only one. */
function SetLoginPwdChoiceView() {
  const route = useRoute();
  return (
    <>
      <PageHeader title="修改登录密码" showBottomBorder />
      <div className={styles.body}>
        <LocalImage src={picture} width={280} height={120} />
        <p style={textStyle('ink28')}>为您提供了以下修改登录密码的方式，请选择：</p>
        <RoundedTextButton
          label="通过验证码修改"
          onTap={() => route.push('/set_login_pwd_view', { isSet: true })}
        />
      </div>
    </>
  );
}

export default page(SetLoginPwdChoiceView);
