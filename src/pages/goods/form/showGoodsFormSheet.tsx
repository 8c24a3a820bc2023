/*
 * Shows the form for goods as a bottom sheet with three steps. The controller is registered with
 * the sheet and receives the page's controller and the first step as arguments. From then on its
 * step decides which view is shown, and the views get the same controller themselves. The bar at
 * the top shows which steps are done and lets the user jump between them.
 */
import { observer } from 'mobx-react-lite';
import closeIcon from '#assets/images/mine/dialog_close.webp';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { GreyPage } from '#kv_ui/GreyPage.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { StepBar } from '#kv_ui/StepBar.tsx';
import { AddressStep } from './AddressStep.tsx';
import { BaseInfoStep } from './BaseInfoStep.tsx';
import { FormStep, type GoodsFormArguments, GoodsFormController } from './GoodsFormController.ts';
import { SpecificationStep } from './SpecificationStep.tsx';
import styles from './showGoodsFormSheet.module.css';

/** Opens the form for the goods of the page at this step. */
export function showGoodsFormSheet(opener: Opener, { page, step }: GoodsFormArguments): void {
  // Nothing waits for the sheet to close, so its promise is dropped on purpose.
  void showBottomSheetDialog(opener, <GoodsFormSheet />, {
    label: '商品信息',
    height: 1132,
    arguments: { page, step },
    controllers: [GoodsFormController],
  });
}

/**
 * The order matters: form.step is used as an index into this list, so each entry must stand at the
 * position given by its FormStep value.
 */
const steps = [
  { step: FormStep.baseInfo, title: '商品基本信息', View: BaseInfoStep },
  { step: FormStep.specifications, title: '商品规格参数', View: SpecificationStep },
  { step: FormStep.address, title: '配送方式与地址', View: AddressStep },
] as const;

const GoodsFormSheet = observer(function GoodsFormSheet() {
  const route = useRoute();
  const form = useController(GoodsFormController);
  // Each step has its own component, so React discards the local state of a view when the step
  // changes. Input that must survive belongs in the controller.
  const { View } = steps[form.step];
  return (
    <GreyPage>
      <header className={styles.head}>
        <StepBar
          steps={steps.map(({ title, step }) => ({ title, isDone: form.isDone(step) }))}
          current={form.step}
          onTap={(step) => form.goTo(step as FormStep)}
        />
        <button type="button" className={styles.close} aria-label="关闭" onClick={() => route.close()}>
          <LocalImage src={closeIcon} width={40} height={40} />
        </button>
      </header>
      <View />
    </GreyPage>
  );
});
