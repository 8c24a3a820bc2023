import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useController } from '#kv_component_library/navigation/page.ts';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { type RegistrationStep, SiteRegistrationController } from './SiteRegistrationController.ts';
import styles from './StepFrame.module.css';

interface StepFrameProps {
  step: RegistrationStep;
  /** The buttons to the other step, or to submit the form. */
  buttons: ReactNode;
  children: ReactNode;
}

/** A step of the form. Steps are only hidden, because a photo may still be uploading. */
export const StepFrame = observer(function StepFrame({ step, buttons, children }: StepFrameProps) {
  const form = useController(SiteRegistrationController);
  return (
    <div className={styles.step} hidden={step !== form.step}>
      <PageBody className={styles.cards}>{children}</PageBody>
      {form.isEditable && <BottomBar isRaised>{buttons}</BottomBar>}
    </div>
  );
});
