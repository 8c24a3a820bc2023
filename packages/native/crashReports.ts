import { findPlugin } from './platform.ts';

/**
 * Plugin for the crash-reporting service. It also reports crashes and freezes of the app, which JavaScript
 * can't observe.
 */
interface CrashReporting {
  /** Starts collecting and sending reports. Must only be called after the user has agreed. */
  initBugly(settings: { appId: string } & typeof options): Promise<unknown>;
  /** Reports an error that didn't end the app. The first ones may be reported before `initBugly`. */
  postCatchedException(report: CrashReport): Promise<void>;
}

interface CrashReport {
  crash_message: string;
  crash_detail: string;
  crash_type: string;
}

const options = {
  debugMode: false,
  /** In seconds. */
  initDelay: 0,
  enableCatchAnrTrace: false,
  enableRecordAnrMainStack: true,
  isBuglyLogUpload: true,
  /** Time in seconds after which a blocked main thread is reported. */
  blockMonitorTimeout: 3,
  enableBlockMonitor: true,
  unexpectedTerminatingDetectionEnable: true,
  symbolicateInProcessEnable: true,
};

/**
 * Calls the service, or does nothing if the app was built without its SDK. Errors of the service are only
 * logged, because reporting them would fail again.
 */
async function callService(message: (service: CrashReporting) => Promise<unknown>): Promise<void> {
  try {
    const service = await findPlugin<CrashReporting>('CrashReporting');
    if (service) await message(service);
  } catch (error) {
    console.warn(error);
  }
}

export const crashReports = {
  start(appId: string): void {
    void callService((service) => service.initBugly({ appId, ...options }));
  },

  postCatchedException(report: CrashReport): void {
    console.error('postCatchedException', report);
    void callService((service) => service.postCatchedException(report));
  },
};
