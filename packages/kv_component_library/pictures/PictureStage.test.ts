/*
 * Exercises `PictureStage` without a browser by feeding it finger positions and reading its public
 * state. Each test builds a fresh stage, so no gesture carries over from another test. `drag`
 * covers one-finger swipes, while the pinch tests press two pointers themselves.
 */
import { expect, it } from 'vitest';
import { PictureStage, type Point } from './PictureStage.ts';

/** Three landscape pictures on a phone, with the second one visible. Unzoomed, each measures 400 × 200. */
function stage({ slides = false } = {}) {
  const stage = new PictureStage(3, 1, slides);
  stage.size = { width: 400, height: 800 };
  stage.picture = { width: 2000, height: 1000 };
  return stage;
}

/** Moves one finger slowly, starting in the middle. */
function drag(stage: PictureStage, x: number, y: number) {
  // The press at 0 and the release at 1000 are far apart, so the distance should decide the
  // outcome and not the speed.
  stage.press(1, { x: 0, y: 0 }, 0);
  for (const part of [0.25, 0.5, 0.75, 1]) stage.move(1, { x: x * part, y: y * part });
  return stage.release(1, 1000);
}

it('zooms in on two double taps, and out on the third', () => {
  const pictures = stage();
  const scales = [1, 2, 3].map(() => {
    pictures.zoomInTurn({ x: 0, y: 0 });
    return pictures.scale;
  });
  expect(scales).toEqual([2, 4, 1]);
});

// The fingers go from 100 px apart to 200 px, hence scale 2. The point 50 stays under the middle
// only if `x` becomes -50: (50 + 50) / 2 = 50. The last move would give 20.5, but the scale stops
// at 4.5.
it('keeps the point between two fingers in place while zooming', () => {
  const pictures = stage();
  /** Returns which point of the unzoomed picture is visible at a point of the screen. */
  const seenAt = ({ x }: Point) => (x - pictures.x) / pictures.scale;
  const middle = { x: 50, y: 0 };
  pictures.press(1, { x: 0, y: 0 }, 0);
  pictures.press(2, { x: 100, y: 0 }, 10);
  pictures.move(1, { x: -50, y: 0 });
  pictures.move(2, { x: 150, y: 0 });
  expect(pictures.scale).toBeCloseTo(2);
  expect(seenAt(middle)).toBeCloseTo(50);
  pictures.move(2, { x: 2000, y: 0 });
  expect(pictures.scale).toBe(4.5);
});

// At scale 2 the picture is 800 px wide on a 400 px screen, so it can move 200 px to each side.
// The first drag uses this up, the second changes the picture and resets the zoom, and the third
// finds no further picture.
it('moves a zoomed picture to its edge before showing the next one', () => {
  const pictures = stage();
  pictures.zoomInTurn({ x: 0, y: 0 });
  drag(pictures, -200, 0);
  expect(pictures).toMatchObject({ index: 1, x: -200, aside: 0 });
  drag(pictures, -200, 0);
  expect(pictures).toMatchObject({ index: 2, x: 0, scale: 1 });
  drag(pictures, -200, 0);
  expect(pictures).toMatchObject({ index: 2, aside: 0 });
});

// The distance grows from 100 to 300 px and shrinks to 115, leaving a scale near 1.15. The swipe
// must then work as on an unzoomed picture.
it('closes on a downward swipe after zooming almost back', () => {
  const pictures = stage({ slides: true });
  pictures.press(1, { x: 0, y: 0 }, 0);
  pictures.press(2, { x: 100, y: 0 }, 10);
  pictures.move(2, { x: 300, y: 0 });
  pictures.move(2, { x: 115, y: 0 });
  pictures.release(2, 500);
  pictures.release(1, 510);
  expect(drag(pictures, 20, 130)).toBe('slideAway');
});

// A 200 px move would be long enough to close on release, but a cancelled one must not count. The
// following drag shows that no pressed finger is left behind.
it('moves a picture back when the system cancels the touch', () => {
  const pictures = stage({ slides: true });
  pictures.press(1, { x: 0, y: 0 }, 0);
  pictures.move(1, { x: 0, y: 200 });
  pictures.cancel(1);
  expect(pictures).toMatchObject({ index: 1, x: 0, y: 0 });
  expect(drag(pictures, -300, 0)).toBeUndefined();
  expect(pictures.index).toBe(2);
});

// The negative way goes up, so swipes close in both vertical directions. The 20 px sideways must
// not turn them into a change of picture.
it.each([
  { way: 100, closes: false },
  { way: -130, closes: true },
])('a swipe of $way px closes the picture: $closes', ({ way, closes }) => {
  const pictures = stage({ slides: true });
  expect(drag(pictures, 20, way)).toBe(closes ? 'slideAway' : undefined);
  if (!closes) expect(pictures).toMatchObject({ x: 0, y: 0 });
});
