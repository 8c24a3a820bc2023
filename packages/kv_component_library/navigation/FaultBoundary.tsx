import { Component, type ReactNode } from 'react';
import { appNavigator } from './Navigator.ts';

interface FaultBoundaryProps {
  /** The name of the page or tab, for the report. */
  place: string;
  /** Stands in the place of what can't be drawn. */
  notice: ReactNode;
  onFault?: () => void;
  children: ReactNode;
}

/** Keeps the fault of one page (an odd answer, as a rule) from taking the app with it. */
export class FaultBoundary extends Component<FaultBoundaryProps, { isBroken: boolean }> {
  override state = { isBroken: false };

  static getDerivedStateFromError() {
    return { isBroken: true };
  }

  override componentDidCatch(error: unknown): void {
    appNavigator.onFault(error, this.props.place);
    this.props.onFault?.();
  }

  override render(): ReactNode {
    return this.state.isBroken ? this.props.notice : this.props.children;
  }
}
