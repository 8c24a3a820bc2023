import { expect, test, vi } from 'vitest';
import { overlays } from '#kv_component_library/overlays/overlays.tsx';
import { choosePicture } from './choosePicture.ts';

const photo = new File([], '1.jpg');
vi.mock('#kv_component_library/dialogs/showActionSheet.tsx', () => ({ showActionSheet: async () => 0 }));
vi.mock('#native/pictures.ts', () => ({ pickingNeedsPermission: false, pickPicture: async () => photo }));
vi.mock('#kv_component_library/pictures/compressPicture.ts', () => ({
  compressPicture: (picture: File) => new Promise((resolve) => setTimeout(resolve, 1000, picture)),
}));

test('lets nobody submit a form while a slow phone compresses its photo', async () => {
  vi.useFakeTimers();
  const chosen = choosePicture({} as never);
  await vi.advanceTimersByTimeAsync(500);
  // The loading box.
  expect(overlays.entries).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(500);
  expect(await chosen).toBe(photo);
  expect(overlays.entries).toHaveLength(0);
});
