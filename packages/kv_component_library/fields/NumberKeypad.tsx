import deleteIcon from '#assets/images/icon_keyboard_delete.webp';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './NumberKeypad.module.css';
import { pressProps } from './pressProps.ts';

interface NumberKeypadProps {
  onDigit: (digit: string) => void;
  onDelete: () => void;
}

/** A keypad inside the app for secrets, so that the phone's keyboard doesn't see them. */
export function NumberKeypad({ onDigit, onDelete }: NumberKeypadProps) {
  return (
    <div role="toolbar" aria-label="数字键盘" className={styles.keypad}>
      {[...'1234567890'].map((digit) => (
        <button key={digit} type="button" {...pressProps(() => onDigit(digit))}>
          {digit}
        </button>
      ))}
      <button type="button" aria-label="删除" className={styles.delete} {...pressProps(onDelete)}>
        <LocalImage src={deleteIcon} width={52} height={36} />
      </button>
    </div>
  );
}
