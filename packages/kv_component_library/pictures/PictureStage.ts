import { makeAutoObservable } from 'mobx';

/** A position in px, relative to the centre of the stage. */
export interface Point {
  x: number;
  y: number;
}

interface Size {
  width: number;
  height: number;
}

const smallest = 0.8;
const largest = 4.5;
/** A finger that moves less than this, in px, taps. */
const slack = 10;
/** Distance in px after which a vertical swipe closes the picture. */
const slideAway = 120;
/** A swipe that takes less than this time, in ms, turns the page even if it is short. */
const flick = 250;

/**
 * State of the picture viewer: pictures in a row, of which one is visible. Fingers, the mouse and its wheel
 * zoom and move it. When it reaches its edge, the next picture moves in.
 */
export class PictureStage {
  /** Zoom of the visible picture, and the position of its centre relative to the stage. */
  scale = 1;
  x = 0;
  y = 0;
  /** Horizontal offset of the whole row, in px. */
  aside = 0;
  /** Duration in ms of the transition to the current position; 0 while fingers move the picture. */
  ease = 0;
  /**
   * Size of the stage. Measured before each gesture, like that of the picture. A picture that hasn't loaded
   * counts as large as the stage.
   */
  size: Size = { width: 0, height: 0 };
  picture: Size = { width: 0, height: 0 };

  readonly #fingers = new Map<number, Point>();
  #start = { x: 0, y: 0, time: 0 };
  #motion: 'none' | 'move' | 'slide' = 'none';

  constructor(
    readonly count: number,
    public index: number,
    /** Whether the user can close a picture by swiping it up or down. */
    readonly slides = false,
  ) {
    makeAutoObservable(this, { size: false, picture: false });
  }

  /** How far the picture has been swiped up or down, in px. */
  get slid(): number {
    return this.scale > 1 ? 0 : Math.abs(this.y);
  }

  press(finger: number, point: Point, time: number): void {
    this.ease = 0;
    this.#motion = this.#fingers.size ? 'move' : 'none';
    this.#fingers.set(finger, point);
    this.#start = { ...point, time };
  }

  move(finger: number, point: Point): void {
    const before = this.#fingers.get(finger);
    if (!before) return;
    if (this.#motion === 'none') {
      const [across, down] = [Math.abs(point.x - this.#start.x), Math.abs(point.y - this.#start.y)];
      if (Math.hypot(across, down) < slack) return;
      this.#motion = this.slides && this.scale <= 1 && down > across ? 'slide' : 'move';
    }
    const other = [...this.#fingers].find(([key]) => key !== finger)?.[1];
    this.#fingers.set(finger, point);
    if (other) {
      const spread = distance(point, other) / distance(before, other);
      this.zoom(this.scale * spread, between(point, other), between(before, other));
    } else if (this.#motion === 'slide') {
      this.x += point.x - before.x;
      this.y += point.y - before.y;
    } else {
      const x = this.x + this.aside + point.x - before.x;
      this.#moveTo(x, this.y + point.y - before.y);
      const overflow = x - this.x;
      this.aside = this.#has(this.index - Math.sign(overflow)) ? overflow : 0;
    }
  }

  /** Ends the touch of this finger. Returns what the viewer has to react to, if anything. */
  release(finger: number, time: number): 'tap' | 'slideAway' | undefined {
    const wasDown = this.#fingers.delete(finger);
    if (!wasDown || this.#fingers.size) return undefined;
    if (this.#motion === 'none') return 'tap';
    if (this.#motion === 'slide') {
      if (this.slid > slideAway) return 'slideAway';
      this.ease = 500;
      this.#moveTo(0, 0);
      return undefined;
    }
    const isFlick = time - this.#start.time < flick && Math.abs(this.aside) > slack;
    const isFar = Math.abs(this.aside) > this.size.width / 3;
    if (isFlick || isFar) this.turn(-Math.sign(this.aside));
    this.ease = 300;
    this.aside = 0;
    // Users can't pinch a picture back to exactly its original size.
    if (this.scale > 1 && this.scale < 1.2) this.zoom(1, { x: 0, y: 0 });
  }

  /** Called if the system takes over the gesture. In that case, the touch doesn't tap, turn or close anything. */
  cancel(finger: number): void {
    const wasDown = this.#fingers.delete(finger);
    if (!wasDown || this.#fingers.size) return;
    this.ease = 300;
    this.aside = 0;
    this.#moveTo(this.x, this.y);
  }

  /** Shows the next (1) or the previous (-1) picture. */
  turn(step: number): void {
    if (!this.#has(this.index + step)) return;
    this.index += step;
    this.ease = 300;
    Object.assign(this, { scale: 1, x: 0, y: 0 });
  }

  /** Reacts to a double tap: the first two zoom in, the third zooms out. */
  zoomInTurn(around: Point): void {
    this.ease = 300;
    this.zoom(this.scale < 2 ? 2 : this.scale < 3.5 ? 4 : 1, around);
  }

  /** Zooms so that the part of the picture at `from` moves to `to`, as far as the edges allow. */
  zoom(requested: number, to: Point, from = to): void {
    const scale = clamp(requested, smallest, largest);
    const factor = scale / this.scale;
    this.scale = scale;
    this.#moveTo(to.x - (from.x - this.x) * factor, to.y - (from.y - this.y) * factor);
  }

  /** Moves the picture, but keeps its edges outside the stage if it is large enough. */
  #moveTo(x: number, y: number): void {
    const { size, picture, scale } = this;
    const fit = Math.min(size.width / picture.width, size.height / picture.height) || 0;
    const room = (stage: number, side: number) => Math.max(0, (side * fit * scale - stage) / 2);
    const [across, down] = [room(size.width, picture.width), room(size.height, picture.height)];
    this.x = clamp(x, -across, across);
    this.y = clamp(y, -down, down);
  }

  #has(index: number): boolean {
    return index >= 0 && index < this.count;
  }
}

const clamp = (value: number, min: number, max: number) => Math.min(max, Math.max(min, value));
const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y) || 1;
const between = (a: Point, b: Point): Point => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 });
