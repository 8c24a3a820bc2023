import { LocalImage } from './LocalImage.tsx';
import type { Colour } from './palette.ts';
import styles from './StatusTimeline.module.css';
import { type TextStyle, textStyle } from './textStyle.ts';

export interface TimelineStep {
  title: string;
  titleStyle?: TextStyle;
  /** Usually the time of the step. */
  subtitle?: string | null;
  subtitleStyle?: TextStyle;
  /** Shown instead of the dot. */
  icon?: string;
}

interface StatusTimelineProps {
  steps: readonly TimelineStep[];
  dotColour?: Colour;
}

/** The steps of a process from top to bottom, connected by a line. */
export function StatusTimeline({ steps, dotColour = 'primary' }: StatusTimelineProps) {
  return (
    <ol className={styles.steps}>
      {steps.map(({ title, titleStyle = 'inkDeep28', subtitle, subtitleStyle = 'subtle24', icon }) => (
        <li key={title}>
          <span className={styles.sign}>
            {icon ? (
              <LocalImage src={icon} width={40} height={40} />
            ) : (
              <span className={styles.dot} style={{ background: `var(--${dotColour})` }} />
            )}
          </span>
          <div>
            <p style={textStyle(titleStyle)}>{title}</p>
            {subtitle && <p style={textStyle(subtitleStyle)}>{subtitle}</p>}
          </div>
        </li>
      ))}
    </ol>
  );
}
