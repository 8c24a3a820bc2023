import { LocalImage } from './LocalImage.tsx';
import styles from './StatusTimeline.module.css';
import { type TextStyle, textStyle } from './textStyle.ts';

export interface TimelineStep {
  title: string;
  titleStyle?: TextStyle;
  /** As a rule, when it happened. */
  subtitle?: string | null;
  /** In place of the dot. */
  icon?: string;
}

/** What has happened so far, from top to bottom on a line. */
export function StatusTimeline({ steps }: { steps: readonly TimelineStep[] }) {
  return (
    <ol className={styles.steps}>
      {steps.map(({ title, titleStyle = 'inkDeep28', subtitle, icon }) => (
        <li key={title}>
          <span className={styles.sign}>
            {icon ? <LocalImage src={icon} width={40} height={40} /> : <span className={styles.dot} />}
          </span>
          <div>
            <p style={textStyle(titleStyle)}>{title}</p>
            {subtitle && <p style={textStyle('subtle24')}>{subtitle}</p>}
          </div>
        </li>
      ))}
    </ol>
  );
}
