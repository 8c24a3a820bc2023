import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useEffectEvent, useId, useLayoutEffect } from 'react';
import { secondsLeft, startCountdown } from './countdowns.ts';

interface CountdownTimerProps {
  /** Components with the same key share one countdown. */
  countdownKey?: string;
  /** Seconds left when the countdown starts. A new value restarts it. */
  seconds: number;
  /** Not called if `seconds` was 0 from the start. */
  onEnd?: () => void;
  children: (secondsLeft: number) => ReactNode;
}

/** Renders its children with the seconds left, once per second. */
export const CountdownTimer = observer(function CountdownTimer(props: CountdownTimerProps) {
  const { seconds, onEnd, children } = props;
  const ownKey = useId();
  const key = props.countdownKey ?? ownKey;
  const end = useEffectEvent(() => onEnd?.());

  useLayoutEffect(() => startCountdown(key, seconds), [key, seconds]);
  useEffect(() => {
    if (seconds <= 0) return;
    return when(
      () => secondsLeft(key) === 0,
      () => end(),
    );
  }, [key, seconds]);
  return children(secondsLeft(key));
});
