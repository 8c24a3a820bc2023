import { Component, type ReactNode } from 'react';
import { appNavigator } from './Navigator.ts';

interface ErrorBoundaryProps {
  /** The name of the page or tab, for the report. */
  pageName: string;
  /** Stands in the place of what can't be drawn. */
  notice: ReactNode;
  onError?: () => void;
  children: ReactNode;
}

/** Keeps the fault of one page (an odd answer, as a rule) from taking the app with it. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { isBroken: boolean }> {
  override state = { isBroken: false };

  static getDerivedStateFromError() {
    return { isBroken: true };
  }

  override componentDidCatch(error: unknown): void {
    appNavigator.onError(error, this.props.pageName);
    this.props.onError?.();
  }

  override render(): ReactNode {
    return this.state.isBroken ? this.props.notice : this.props.children;
  }
}
