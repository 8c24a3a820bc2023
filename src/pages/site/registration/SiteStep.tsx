import { observer } from 'mobx-react-lite';
import { chainRules, maxLength } from '#kv_component_library/fields/inputRules.ts';
import { inputTypes, symbols } from '#kv_component_library/fields/inputTypes.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { ChoiceRow } from '#kv_ui/ChoiceRow.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { EntryRow } from './EntryRow.tsx';
import { PhotoField } from './PhotoField.tsx';
import { sitePhoto } from './photos.ts';
import { RegistrationCard } from './RegistrationCard.tsx';
import { placeText } from './registration.ts';
import { RegistrationStep, SiteRegistrationController } from './SiteRegistrationController.ts';
import { StepFrame } from './StepFrame.tsx';

const siteName = chainRules(symbols, maxLength(50));
const contactName = maxLength(50);

/** The data of the site that drivers will see. */
export const SiteStep = observer(function SiteStep() {
  const form = useController(SiteRegistrationController);
  const { registration, isEditable, hasSite, chooseCategories, choosePlace, goTo, submit } = form;
  return (
    <StepFrame
      step={RegistrationStep.site}
      buttons={
        <>
          <RoundedTextButton
            label="上一步"
            fill="white"
            border="line"
            height={96}
            textStyle="ink36Regular"
            onTap={() => goTo(RegistrationStep.enterprise)}
          />
          <RoundedTextButton label="提交认证" isDimmed={!hasSite} onTap={submit} />
        </>
      }
    >
      <RegistrationCard title="站点照片">
        <PhotoField photo={sitePhoto} />
      </RegistrationCard>
      <RegistrationCard>
        <EntryRow label="站点名称" entry="siteName" rule={siteName} />
        <ChoiceRow
          label="供应品类"
          isRequired
          hint="请选择商品品类"
          value={registration.categories.map(({ categoryName }) => categoryName).join()}
          onTap={isEditable ? chooseCategories : undefined}
        />
        <ChoiceRow
          label="站点地址"
          isRequired
          hint="请选择站点地址"
          value={placeText(registration.place)}
          onTap={isEditable ? choosePlace : undefined}
        />
        <EntryRow label="站点联系人" hint="请输入站点联系人姓名" entry="contactName" rule={contactName} />
        <EntryRow
          label="联系电话"
          hint="请输入站点联系人电话"
          entry="contactPhone"
          rule={inputTypes.phone.rule}
          inputMode="tel"
        />
      </RegistrationCard>
    </StepFrame>
  );
});
