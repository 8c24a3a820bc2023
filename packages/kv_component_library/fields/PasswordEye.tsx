import eyeClosed from '#assets/images/main/login_eye_close.svg';
import eyeOpen from '#assets/images/main/login_eye_open.svg';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { keepFocus } from './keepFocus.ts';
import styles from './PasswordEye.module.css';

interface PasswordEyeProps {
  isVisible: boolean;
  onToggle: () => void;
}

/** Button in a password field that shows or hides the password. */
export function PasswordEye({ isVisible, onToggle }: PasswordEyeProps) {
  return (
    <button
      ref={keepFocus}
      type="button"
      className={styles.eye}
      aria-label={isVisible ? '隐藏密码' : '显示密码'}
      onClick={onToggle}
    >
      <LocalImage src={isVisible ? eyeOpen : eyeClosed} width={44} height={44} />
    </button>
  );
}
