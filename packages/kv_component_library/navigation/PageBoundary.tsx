import { Component, type ReactNode } from 'react';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { FailedNotice } from '#kv_ui/FailedNotice.tsx';
import { appNavigator } from './Navigator.ts';
import type { Route } from './Route.ts';

interface PageBoundaryProps {
  route: Route;
  /** For a part of a page: begins anew with these arguments. */
  retryWith?: Route['arguments'];
  children: ReactNode;
}

/**
 * Keeps the fault of one page (an odd answer, as a rule) from taking the app with it: a notice stands in its
 * place, and a tap begins it anew. A dialog that can't be drawn closes. The fault itself is reported as caught.
 */
export class PageBoundary extends Component<PageBoundaryProps, { isBroken: boolean }> {
  override state = { isBroken: false };

  static getDerivedStateFromError() {
    return { isBroken: true };
  }

  override componentDidCatch(): void {
    const { route } = this.props;
    if (route.isPage) return;
    route.close();
    showToast('打开失败，请稍后重试');
  }

  override render(): ReactNode {
    const { route, retryWith, children } = this.props;
    if (!this.state.isBroken) return children;
    if (!route.isPage) return null;
    return (
      <>
        {!retryWith && <PageHeader />}
        <FailedNotice onRetry={() => appNavigator.renew(route, retryWith)} />
      </>
    );
  }
}
