import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useEffectEvent, useId, useLayoutEffect } from 'react';
import { secondsLeft, startCountdown } from './countdowns.ts';

interface CountdownTimerProps {
  /** Views with the same key share one countdown. */
  countdownKey?: string;
  /** What is left now; another number starts anew. */
  seconds: number;
  /** Not called for a countdown that had no time left from the start. */
  onEnd?: () => void;
  children: (secondsLeft: number) => ReactNode;
}

/** Draws what is left, each second anew. */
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
