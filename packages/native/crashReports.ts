import { findPlugin } from './platform.ts';

/** The crash-reporting service: by itself it tells of what ends the app or holds it up, which no script outlives. */
interface CrashReporting {
  /** From now on it may collect and send: the user has agreed. */
  initBugly(settings: { appId: string } & typeof options): Promise<unknown>;
  /** The app goes on after this error. The first ones may come before `initBugly`. */
  postCatchedException(report: CrashReport): Promise<void>;
}

interface CrashReport {
  crash_message: string;
  crash_detail: string;
  crash_type: string;
}

const options = {
  debugMode: false,
  /** Seconds. */
  initDelay: 0,
  enableCatchAnrTrace: false,
  enableRecordAnrMainStack: true,
  isBuglyLogUpload: true,
  /** Seconds for which the main thread may stand still. */
  blockMonitorTimeout: 3,
  enableBlockMonitor: true,
  unexpectedTerminatingDetectionEnable: true,
  symbolicateInProcessEnable: true,
};

/** Does nothing where the app comes without the service's SDK. Its own failures aren't reported: they would be next. */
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
