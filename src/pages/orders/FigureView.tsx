import styles from './FigureView.module.css';
import type { OrderFigure } from './orderFigures.ts';

export function FigureView({ figure: { label, value } }: { figure: OrderFigure }) {
  return (
    <p className={styles.figure}>
      {label}
      <strong>{value}</strong>
    </p>
  );
}
