import { expect, test, vi } from 'vitest';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { QrScanController } from './QrScanController.ts';

/** The code in front of the camera, and the one in its latest frame. */
let seen = '6901234567892';
let frame = seen;
const { bindCloudSpeaker } = vi.hoisted(() => ({ bindCloudSpeaker: vi.fn(() => new Promise(() => {})) }));
vi.mock('#pages/settings/api.ts', () => ({ bindCloudSpeaker }));
vi.mock('#native/camera.ts', () => ({
  Camera: class {
    #frames: ReturnType<typeof setInterval> | undefined;
    takePicture = async () => frame;
    pause() {
      clearInterval(this.#frames);
    }
    resume() {
      this.#frames = setInterval(() => {
        frame = seen;
      }, 50);
    }
    close() {}
  },
}));
vi.mock('#native/codeReader.ts', () => ({
  CodeReader: class {
    read = async (picture: string) => picture;
    close() {}
  },
}));

test('continues to scan when the user stops waiting for a code', async () => {
  vi.useFakeTimers();
  void appNavigator.show({ name: 'main', view: null });
  void appNavigator.show({ name: 'scanner', view: null, controllers: [QrScanController] });
  appNavigator.top?.controller(QrScanController)?.showCamera({} as HTMLVideoElement);
  await vi.advanceTimersByTimeAsync(1000);
  appNavigator.back();
  await vi.advanceTimersByTimeAsync(5000);
  expect(bindCloudSpeaker).toHaveBeenCalledTimes(1);
  seen = '6901234567893';
  await vi.advanceTimersByTimeAsync(5000);
  expect(bindCloudSpeaker.mock.calls).toEqual([['6901234567892'], ['6901234567893']]);
});

test('reports a speaker that is bound after the user has pressed back', async () => {
  vi.useFakeTimers();
  bindCloudSpeaker.mockImplementation(
    () => new Promise((resolve) => setTimeout(resolve, 3000, { ok: true })),
  );
  void appNavigator.show({ name: 'scanner', view: null, controllers: [QrScanController] });
  const scanner = appNavigator.top;
  const scan = scanner?.controller(QrScanController);
  scan?.showCamera({} as HTMLVideoElement);
  await vi.advanceTimersByTimeAsync(1000);
  appNavigator.back();
  await vi.advanceTimersByTimeAsync(1000);
  expect(scan?.message).toBe('');
  await vi.advanceTimersByTimeAsync(1000);
  expect(scanner?.isDisposed).toBe(true);
});
