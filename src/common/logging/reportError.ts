import { crashReports } from '#native/crashReports.ts';
import { maskSecrets } from './maskSecrets.ts';

/** Reports an error to the crash-reporting service. `pageName` is the page that failed to render. */
export function reportError(error: unknown, pageName = ''): void {
  const { name, message, stack } = error instanceof Error ? error : new Error(String(error));
  const detail = `${stack ?? ''}${pageName && `\n    on ${pageName}`}`;
  const report = { crash_message: message, crash_detail: detail, crash_type: name };
  crashReports.postCatchedException(maskSecrets(report) as typeof report);
}

/** Sends all uncaught errors and rejected promises to the crash-reporting service. The app keeps running. */
export function reportUncaughtErrors(): void {
  addEventListener('error', (event) => reportError(event.error ?? event.message));
  addEventListener('unhandledrejection', (event) => reportError(event.reason));
}
