import { observer } from 'mobx-react-lite';
import { page, useBackInterceptor, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { StepBar } from '#kv_ui/StepBar.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { EnterpriseStep } from './EnterpriseStep.tsx';
import { SiteRegistrationController } from './SiteRegistrationController.ts';
import styles from './SiteRegistrationView.module.css';
import { SiteStep } from './SiteStep.tsx';

/** The form with which a user applies for a site. */
function SiteRegistrationView() {
  const { application, leave } = useController(SiteRegistrationController);
  useBackInterceptor(leave);
  return (
    <>
      <PageHeader title="我要入驻" />
      <QueryView of={application} none="没有需要填写的入驻申请">
        {() => <Form />}
      </QueryView>
    </>
  );
}

const Form = observer(function Form() {
  const { step, lock, goTo } = useController(SiteRegistrationController);
  return (
    <>
      <div className={styles.head}>
        <StepBar
          steps={[
            { title: '企业/法人信息', isDone: true },
            { title: '站点信息', isDone: false },
          ]}
          current={step}
          onTap={goTo}
        />
        {lock && (
          <p className={styles.lock} style={textStyle('orange26')}>
            {lock}
          </p>
        )}
      </div>
      <EnterpriseStep />
      <SiteStep />
    </>
  );
});

export default page(SiteRegistrationView, [SiteRegistrationController]);
