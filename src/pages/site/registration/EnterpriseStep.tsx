import { observer } from 'mobx-react-lite';
import { chainRules, maxLength } from '#kv_component_library/fields/inputRules.ts';
import { inputTypes, symbols } from '#kv_component_library/fields/inputTypes.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import styles from './EnterpriseStep.module.css';
import { EntryRow } from './EntryRow.tsx';
import { PhotoField } from './PhotoField.tsx';
import { businessLicence, nationalEmblem, portrait } from './photos.ts';
import { RegistrationCard } from './RegistrationCard.tsx';
import { RegistrationStep, SiteRegistrationController } from './SiteRegistrationController.ts';
import { StepFrame } from './StepFrame.tsx';

const enterpriseName = chainRules(symbols, maxLength(50));
const legalName = maxLength(20);

/** The company that runs the site. Most fields are filled in from the photos. */
export const EnterpriseStep = observer(function EnterpriseStep() {
  const { hasEnterprise, goTo } = useController(SiteRegistrationController);
  const next = () => goTo(RegistrationStep.site);
  return (
    <StepFrame
      step={RegistrationStep.enterprise}
      buttons={<RoundedTextButton label="下一步" onTap={hasEnterprise ? next : undefined} />}
    >
      <RegistrationCard title="营业执照">
        <PhotoField photo={businessLicence} />
        <EntryRow label="企业名称" entry="enterpriseName" rule={enterpriseName} />
        <EntryRow
          label="信用代码"
          hint="请输入社会统一信用代码"
          entry="enterpriseCreditCode"
          rule={inputTypes.taxNo.rule}
        />
      </RegistrationCard>
      <RegistrationCard title="法人信息">
        <div className={styles.photos}>
          <PhotoField photo={nationalEmblem} />
          <PhotoField photo={portrait} />
        </div>
        <EntryRow label="法人姓名" entry="legalName" rule={legalName} />
        <EntryRow label="法人身份证" hint="请输入法人身份证号" entry="legalNum" rule={inputTypes.idNo.rule} />
      </RegistrationCard>
    </StepFrame>
  );
});
