import normal from '#assets/images/other/ic_radio_nor_blue.webp';
import selected from '#assets/images/other/ic_radio_sel_blue.webp';
import { loginAgreements } from '#common/agreements/loginAgreements.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './AgreementConsentLine.module.css';

interface AgreementConsentLineProps {
  checked: boolean;
  onToggle: () => void;
  /** Gets the place of the agreement whose name was tapped. */
  onOpenAgreement: (index: number) => void;
}

/** Ticks the agreements; a tap on the name of one opens it instead. */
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
