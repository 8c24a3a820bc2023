import { observer } from 'mobx-react-lite';
import type { CSSProperties, ReactNode } from 'react';
import { phoneKeyboard } from './phoneKeyboard.ts';

/** Content that has to stay readable during input. It keeps clear of the phone's keyboard. */
export const AboveKeyboard = observer(function AboveKeyboard({ children }: { children: ReactNode }) {
  const { height } = phoneKeyboard;
  const style = { display: 'contents', '--bottom': height ? `${height}px` : undefined } as CSSProperties;
  return <div style={style}>{children}</div>;
});
