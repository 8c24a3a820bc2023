import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import deleteIcon from '#assets/images/icon_keyboard_delete.webp';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './PlateKeyboard.module.css';
import { pressProps } from './pressProps.ts';

const provinces = ['京津渝沪冀晋辽吉黑苏', '浙皖闽赣鲁豫鄂湘粤琼', '川贵云陕甘青蒙桂宁新', '藏使领警学港澳'];
const letters = ['1234567890', 'QWERTYUIOP', 'ASDFGHJKL', 'ZXCVBNM'];

interface PlateKeyboardProps {
  /** The field that receives the text. */
  field: HTMLInputElement;
  hasText: boolean;
  isOpen: boolean;
  /** Called when the closing animation has ended. */
  onClosed: () => void;
}

/** The keyboard for licence plates at the bottom of the screen. It makes the page above shorter. */
export function PlateKeyboard({ field, hasText, isOpen, onClosed }: PlateKeyboardProps) {
  const panel = useRef<HTMLDivElement>(null);
  const route = useRoute();
  const page = field.closest<HTMLElement>('[data-route]');

  // The page gets its height back only after the keyboard has slid away, so a tap that closes the keyboard
  // still hits its button.
  useLayoutEffect(() => {
    if (!page || !panel.current) return;
    page.style.bottom = `${panel.current.offsetHeight}px`;
    // The keyboard covers the safe area at the bottom, so the page needs none.
    page.style.setProperty('--bottom', '0px');
    (field.closest('[data-field]') ?? field).scrollIntoView({ block: 'nearest' });
    return () => {
      page.style.bottom = '';
      page.style.removeProperty('--bottom');
    };
  }, [page, field]);

  useEffect(() => {
    if (!isOpen) return;
    const endInterception = appNavigator.interceptBack(() => field.blur(), route);
    page?.addEventListener('mousedown', keepFocus);
    return () => {
      endInterception();
      page?.removeEventListener('mousedown', keepFocus);
    };
  }, [isOpen, field, page, route]);

  return createPortal(
    <div
      ref={panel}
      data-field
      role="toolbar"
      aria-label="车牌键盘"
      className={`${styles.keyboard} ${isOpen ? '' : styles.closing}`}
      // Keeps the focus in the field.
      onMouseDown={(event) => event.preventDefault()}
      onAnimationEnd={() => !isOpen && onClosed()}
    >
      <Keys key={String(hasText)} startsWithLetters={hasText} onKey={(text) => type(field, text)} />
      <div className={styles.bar}>
        <button type="button" onClick={() => field.blur()}>
          完成
        </button>
      </div>
    </div>,
    page?.nextElementSibling ?? document.body,
  );
}

/**
 * With a mouse, pressing a button would take the focus from the field, and the page would move before the
 * click.
 */
function keepFocus(event: MouseEvent): void {
  if (!(event.target as Element).closest('input, textarea, select')) event.preventDefault();
}

interface KeysProps {
  startsWithLetters: boolean;
  /** Called with "" for the delete key. */
  onKey: (text: string) => void;
}

function Keys({ startsWithLetters, onKey }: KeysProps) {
  const [showsLetters, setShowsLetters] = useState(startsWithLetters);
  const rows = (showsLetters ? letters : provinces).map((row) =>
    [...row].map((text) => (
      <button
        key={text}
        type="button"
        // Licence plates have no I, because it looks like a 1.
        aria-disabled={text === 'I'}
        {...pressProps(() => {
          if (text === 'I') return;
          setShowsLetters(true);
          onKey(text);
        })}
      >
        {text}
      </button>
    )),
  );
  const lastRow = rows.pop();
  return (
    <div className={styles.keys}>
      {rows.map((row, i) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows never change their order.
        <div key={i}>{row}</div>
      ))}
      <div>
        <button
          type="button"
          className={styles.special}
          {...pressProps(() => setShowsLetters(!showsLetters))}
        >
          {showsLetters ? '省份' : 'ABC'}
        </button>
        {lastRow}
        <button type="button" className={styles.special} aria-label="删除" {...pressProps(() => onKey(''))}>
          <LocalImage src={deleteIcon} width={52} height={36} />
        </button>
      </div>
    </div>
  );
}

/**
 * Replaces the selection with the text, as the phone's keyboard would. "" deletes the selection or the
 * character before the cursor.
 */
function type(field: HTMLInputElement, text: string): void {
  const end = field.selectionEnd ?? field.value.length;
  const start = field.selectionStart ?? end;
  const from = text || start < end ? start : Math.max(start - 1, 0);
  field.setRangeText(text, from, end, 'end');
  field.dispatchEvent(new InputEvent('input', { bubbles: true }));
}
