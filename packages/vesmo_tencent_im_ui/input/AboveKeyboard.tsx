import { observer } from 'mobx-react-lite';
import type { CSSProperties, ReactNode } from 'react';
import { phoneKeyboard } from './phoneKeyboard.ts';

/** What is read while one types: it keeps clear of the phone's keyboard as of the phone's own bar. */
export const AboveKeyboard = observer(function AboveKeyboard({ children }: { children: ReactNode }) {
  const { height } = phoneKeyboard;
  const style = { display: 'contents', '--bottom': height ? `${height}px` : undefined } as CSSProperties;
  return <div style={style}>{children}</div>;
});
