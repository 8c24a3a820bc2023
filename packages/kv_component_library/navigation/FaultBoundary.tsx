import { Component, type ReactNode } from 'react';

interface FaultBoundaryProps {
  /** Stands in the place of what can't be drawn. */
  notice: ReactNode;
  onFault?: () => void;
  children: ReactNode;
}

/**
 * Keeps the fault of one page (an odd answer, as a rule) from taking the app with it. The fault itself is reported as
 * caught.
 */
export class FaultBoundary extends Component<FaultBoundaryProps, { isBroken: boolean }> {
  override state = { isBroken: false };

  static getDerivedStateFromError() {
    return { isBroken: true };
  }

  override componentDidCatch(): void {
    this.props.onFault?.();
  }

  override render(): ReactNode {
    return this.state.isBroken ? this.props.notice : this.props.children;
  }
}
