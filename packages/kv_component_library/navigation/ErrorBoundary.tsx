import { Component, type ReactNode } from 'react';
import { appNavigator } from './Navigator.ts';

interface ErrorBoundaryProps {
  /** Name of the page or tab for the error report. */
  pageName: string;
  /** Shown instead of the content that failed to render. */
  notice: ReactNode;
  onError?: () => void;
  children: ReactNode;
}

/** Limits an error while rendering, usually caused by unexpected data, to one page or tab. */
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
