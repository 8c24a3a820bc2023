import normal from '#assets/images/other/ic_radio_nor_blue.webp';
import selected from '#assets/images/other/ic_radio_sel_blue.webp';
import { loginAgreements } from '#common/agreements/loginAgreements.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './AgreementConsentLine.module.css';

interface AgreementConsentLineProps {
  checked: boolean;
  onToggle: () => void;
  /** Called with the index of the agreement whose name was tapped. */
  onOpenAgreement: (index: number) => void;
}

/** Checkbox to accept the agreements. A tap on the name of an agreement opens it. */
export function AgreementConsentLine({ checked, onToggle, onOpenAgreement }: AgreementConsentLineProps) {
  return (
    <div className={styles.line}>
      <label>
        <input type="checkbox" checked={checked} onChange={onToggle} />
        <LocalImage src={checked ? selected : normal} width={34} height={34} className={styles.mark} />
        点击同意即表示您已阅读并同意
      </label>
      {loginAgreements.map(({ title }, index) => (
        <button type="button" key={title} onClick={() => onOpenAgreement(index)}>
          《{title}》
        </button>
      ))}
    </div>
  );
}
