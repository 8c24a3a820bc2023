import type { FocusEvent, PointerEvent } from 'react';
import picture from '#assets/images/mine/click_qr_code_img.webp';
import { chainRules, halfWidth, removeCharacters } from '#kv_component_library/fields/inputRules.ts';
import { SubmitForm } from '#kv_component_library/fields/SubmitForm.tsx';
import { TextInput } from '#kv_component_library/fields/TextInput.tsx';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { isKeyboardOpen } from '#native/keyboard.ts';
import { openQrScanner } from './openQrScanner.ts';
import { WriteOffController } from './WriteOffController.ts';
import styles from './WriteOffPage.module.css';

/** Accepts full-width digits, and codes that are written in groups: "8800 0001". */
const writeOffCode = chainRules(halfWidth, removeCharacters(/\s/g));

/**
 * The first tap on the field selects its text, so that typing replaces it. While the keyboard is open, the next tap
 * places the cursor.
 */
const selectsText = {
  // Wait, because on iPhones, the tap places the cursor after this event.
  onFocus: ({ currentTarget: field }: FocusEvent<HTMLInputElement>) => {
    const { value } = field;
    setTimeout(() => {
      // Barcode readers type faster than that.
      if (field.value === value) field.setSelectionRange(0, value.length);
    }, 100);
  },
  // On Android, a tap on selected text doesn't place the cursor.
  onPointerDown: ({ currentTarget: field }: PointerEvent<HTMLInputElement>) => {
    if (isKeyboardOpen()) field.setSelectionRange(field.value.length, field.value.length);
  },
};

/** Redeems orders with the number or the QR code on the driver's phone. */
function WriteOffPage() {
  const route = useRoute();
  const { code, expectsNextCode, setCode, lookupWriteOffOrder } = useController(WriteOffController);
  const lookup = () => lookupWriteOffOrder(code);
  return (
    <>
      <PageHeader title="订单核销" />
      <PageBody className={styles.body}>
        <section className={styles.card}>
          <StepTitle number="01" title="核销券码" />
          <SubmitForm disabled={!code} onSubmit={lookup}>
            <TextInput
              className={styles.code}
              style={textStyle('ink36')}
              label="核销券码"
              inputMode="numeric"
              rule={writeOffCode}
              value={code}
              onChange={setCode}
              {...(expectsNextCode && selectsText)}
            />
            <RoundedTextButton label="确认核销" onTap={code ? lookup : undefined} />
          </SubmitForm>
        </section>
        <section className={styles.card}>
          <StepTitle number="02" title="二维码核销" />
          <button type="button" className={styles.scan} onClick={() => openQrScanner(route)}>
            <LocalImage src={picture} width={562} height={562} />
            <span style={textStyle('primary32Medium')}>点击扫描二维码</span>
          </button>
        </section>
      </PageBody>
    </>
  );
}

const StepTitle = ({ number, title }: { number: string; title: string }) => (
  <h2 className={styles.title} style={textStyle('ink32Semibold')}>
    <span style={textStyle('primary44Bold')}>{number}</span>
    {title}
  </h2>
);

export default page(WriteOffPage, [WriteOffController]);
