import { bankLook, type MarkShape } from './banks.ts';

/** Each path is above the centre of a square whose coordinates range from -50 to 50. */
const shapes: Record<MarkShape, string> = {
  petal: 'M0 -6 C-13 -14 -13 -26 0 -36 C13 -26 13 -14 0 -6z',
  bar: 'M-9 -31a5 5 0 0 1 5-5h8a5 5 0 0 1 5 5l-4 19h-10z',
  dot: 'M0 -34a8 8 0 0 1 0 16a8 8 0 0 1 0 -16z',
  arc: 'M-14 -32a35 35 0 0 1 28 0l-4 9a25 25 0 0 0 -20 0z',
};

interface BankMarkProps {
  bankName: string;
  /** In design units. */
  size: number;
  /** Draws a white mark without its circle, for backgrounds in the bank's colour. */
  isPlain?: boolean;
}

/** A mark by which users recognise a bank in this app. These aren't the banks' own logos. */
export function BankMark({ bankName, size, isPlain = false }: BankMarkProps) {
  const { colour, shape, count } = bankLook(bankName);
  const side = `calc(${size} * var(--w))`;
  return (
    <svg viewBox="-50 -50 100 100" style={{ flex: 'none', width: side, height: side }} aria-hidden="true">
      {!isPlain && <circle r="50" fill={`var(--${colour})`} />}
      <g fill="var(--white)">
        {Array.from({ length: count }, (_, index) => {
          const turn = (index * 360) / count;
          return <path key={turn} d={shapes[shape]} transform={`rotate(${turn})`} />;
        })}
      </g>
    </svg>
  );
}
