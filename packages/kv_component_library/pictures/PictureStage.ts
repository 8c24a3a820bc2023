import { makeAutoObservable } from 'mobx';

/** Px from the middle of the stage. */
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
/** Px that a finger moves before it is more than a tap. */
const slack = 10;
/** Px that a picture has to be slid up or down to be gone. */
const slideAway = 120;
/** Ms: what is faster turns the page, however short its way. */
const flick = 250;

/**
 * Pictures side by side of which one is in sight. Fingers, a mouse and its wheel zoom and move it; what a picture
 * can't move any further draws its neighbour in.
 */
export class PictureStage {
  /** The picture in sight: its zoom, and how far its middle lies off the stage's. */
  scale = 1;
  x = 0;
  y = 0;
  /** How far the whole row is drawn aside. */
  aside = 0;
  /** How long the way to this place takes, in ms; none while fingers hold the picture. */
  ease = 0;
  /** Measured before each gesture, as is the picture; one that isn't there counts as large as the stage. */
  size: Size = { width: 0, height: 0 };
  picture: Size = { width: 0, height: 0 };

  readonly #fingers = new Map<number, Point>();
  #start = { x: 0, y: 0, time: 0 };
  #motion: 'none' | 'move' | 'slide' = 'none';

  constructor(
    readonly count: number,
    public index: number,
    /** Whether the picture can be slid away, up or down. */
    readonly slides = false,
  ) {
    makeAutoObservable(this, { size: false, picture: false });
  }

  /** How far the picture has been slid up or down. */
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

  /** Answers what the gesture was, if it means something to others. */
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
    // Nobody pinches a picture back to exactly its size.
    if (this.scale > 1 && this.scale < 1.2) this.zoom(1, { x: 0, y: 0 });
  }

  /** The system has taken the finger away for a gesture of its own: nothing is tapped, turned or slid away. */
  cancel(finger: number): void {
    const wasDown = this.#fingers.delete(finger);
    if (!wasDown || this.#fingers.size) return;
    this.ease = 300;
    this.aside = 0;
    this.#moveTo(this.x, this.y);
  }

  /** Shows a neighbour, 1 for the next picture and -1 for the one before. */
  turn(step: number): void {
    if (!this.#has(this.index + step)) return;
    this.index += step;
    this.ease = 300;
    Object.assign(this, { scale: 1, x: 0, y: 0 });
  }

  /** A double tap zooms in twice, then out again. */
  zoomInTurn(around: Point): void {
    this.ease = 300;
    this.zoom(this.scale < 2 ? 2 : this.scale < 3.5 ? 4 : 1, around);
  }

  /** What was seen at a point stays there, or goes to another one, as far as the picture's edges allow. */
  zoom(requested: number, to: Point, from = to): void {
    const scale = clamp(requested, smallest, largest);
    const factor = scale / this.scale;
    this.scale = scale;
    this.#moveTo(to.x - (from.x - this.x) * factor, to.y - (from.y - this.y) * factor);
  }

  /** Leaves no gap between the picture's edge and the stage's that the picture could fill. */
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
