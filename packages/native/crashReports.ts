interface CrashReport {
  crash_message: string;
  crash_detail: string;
  crash_type: string;
}

interface CrashReportOptions {
  appId: string;
  debugMode: boolean;
  /** Seconds the main thread may stand still before that counts as a report. */
  blockMonitorTimeout: number;
}

/**
 * The crash-reporting service. No SDK of one is part of this build: reports go to the device log,
 * and starting the service changes nothing.
 */
export const crashReports = {
  start(_options: CrashReportOptions): void {},

  postCatchedException(report: CrashReport): void {
    console.error('postCatchedException', report);
  },
};
