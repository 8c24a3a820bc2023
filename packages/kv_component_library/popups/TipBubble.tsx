import type { ReactNode } from 'react';
import icon from '#assets/images/icon_withdrawal_price_tips.webp';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { showAnchoredPopup } from './showAnchoredPopup.tsx';
import styles from './TipBubble.module.css';

interface TipBubbleProps {
  /** The topic of the explanation, for screen readers. */
  label: string;
  /** Width of the bubble in design units. */
  width: number;
  children: ReactNode;
}

/** A small icon next to a text. A tap shows an explanation above it. */
export function TipBubble({ label, width, children }: TipBubbleProps) {
  const route = useRoute();
  const text = <p className={styles.text}>{children}</p>;
  const options = {
    width,
    left: 'calc(var(--left) - 120 * var(--w))',
    above: true,
    fill: 'rgb(var(--black-rgb) / 70%)',
  };
  return (
    <button
      type="button"
      aria-label={`${label}说明`}
      onClick={(event) => showAnchoredPopup(route, event.currentTarget, text, options)}
    >
      <LocalImage src={icon} width={38} height={38} />
    </button>
  );
}
