import { type ReactNode, useState } from 'react';
import { flushSync } from 'react-dom';
import styles from './LongText.module.css';
import { shortened } from './shortened.ts';

/** Letters that stand there at first, some screens full; each tap shows ten times as many. */
const folded = 3000;

/**
 * What services or people have written, at any length, as the content of a paragraph: a huge text begins folded, and
 * opens when tapped. Whatever is no text stays as it is. Where a tap opens something else, see `shortened`.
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

/** A list that begins at its lower end, as that of a chat does, would show the end of the text instead. */
function openInPlace(paragraph: Element | null, open: () => void): void {
  const top = () => paragraph?.getBoundingClientRect().top ?? 0;
  const before = top();
  flushSync(open);
  for (let view = paragraph; view; view = view.parentElement) view.scrollTop += top() - before;
}
