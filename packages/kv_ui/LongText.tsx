import { type ReactNode, useState } from 'react';
import { flushSync } from 'react-dom';
import styles from './LongText.module.css';
import { shortened } from './shortened.ts';

/** Number of characters that are shown at first, which fill several screens. Each tap shows ten times as many. */
const folded = 3000;

/**
 * Text of any length from services or people, as the content of a paragraph. A very long text is shortened
 * and can be expanded by tapping. Other content is shown as it is. If a tap already has another meaning, use
 * `shortened`.
 */
export function LongText({ children }: { children: ReactNode }) {
  const [letters, setLetters] = useState(folded);
  const shown = typeof children === 'string' ? shortened(children, letters) : children;
  return (
    <>
      {shown}
      {shown !== children && (
        <button
          type="button"
          className={styles.open}
          onClick={({ currentTarget }) =>
            openInPlace(currentTarget.parentElement, () => setLetters(10 * letters))
          }
        >
          展开
        </button>
      )}
    </>
  );
}

/**
 * Keeps the start of the paragraph in place when it is expanded. Otherwise a list that starts at the bottom,
 * such as a chat, would jump to the end of the text.
 */
function openInPlace(paragraph: Element | null, open: () => void): void {
  const top = () => paragraph?.getBoundingClientRect().top ?? 0;
  const before = top();
  flushSync(open);
  for (let view = paragraph; view; view = view.parentElement) view.scrollTop += top() - before;
}
