import { crashReports } from '#native/crashReports.ts';

/** Whatever nobody has caught goes to the crash-reporting service; the app keeps running. */
export function reportUncaughtErrors(): void {
  const report = (error: unknown) => {
    const { name, message, stack } = error instanceof Error ? error : new Error(String(error));
    crashReports.postCatchedException({
      crash_message: message,
      crash_detail: stack ?? '',
      crash_type: name,
    });
  };
  addEventListener('error', (event) => report(event.error ?? event.message));
  addEventListener('unhandledrejection', (event) => report(event.reason));
}
