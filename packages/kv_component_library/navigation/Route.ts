import type { ReactNode } from 'react';
import { Lifetime } from './Lifetime.ts';

/**
 * State and decisions of a page: any class. Made when something first asks for it, released with its route.
 * These hooks are called where it has them.
 */
export interface ControllerHooks {
  start?(): void;
  /** Runs once the first frame after the controller's start has been drawn. */
  firstFrame?(): void;
  release?(): void;
}

export type ControllerClass<T extends object = object> = new (route: Route) => T;

export type RouteArguments = Readonly<Record<string, unknown>>;

export interface RouteOptions {
  name: string;
  view: ReactNode;
  arguments?: RouteArguments;
  controllers?: readonly ControllerClass[];
  /** A page hides what lies below it; a dialog, sheet or popup lets it show. */
  isPage: boolean;
  /** Only its own controls close it, not the back key. */
  refusesBack?: boolean;
}

/**
 * One open page, dialog, sheet or popup, and the handle to close just this one. What its controllers
 * start through it (it is a lifetime) ends when it closes.
 */
export class Route<Result = unknown> extends Lifetime {
  static #count = 0;

  readonly key = ++Route.#count;
  readonly name: string;
  readonly view: ReactNode;
  readonly arguments: RouteArguments;
  readonly isPage: boolean;
  readonly refusesBack: boolean;
  /** Comes when the route has closed: the value it was closed with, or undefined. */
  readonly result: Promise<Result | undefined>;

  readonly #classes: readonly ControllerClass[];
  readonly #controllers = new Map<ControllerClass, ControllerHooks>();
  readonly #remove: (route: Route) => void;
  #answer!: (value: Result | undefined) => void;

  constructor(options: RouteOptions, remove: (route: Route) => void) {
    super();
    this.name = options.name;
    this.view = options.view;
    this.arguments = options.arguments ?? {};
    this.isPage = options.isPage;
    this.refusesBack = options.refusesBack ?? false;
    this.#classes = options.controllers ?? [];
    this.#remove = remove;
    this.result = new Promise((resolve) => {
      this.#answer = resolve;
    });
  }

  /** Closes this very route, wherever it lies; nothing happens when it has closed already. */
  close(value?: Result): void {
    if (this.isOver) return;
    this.#remove(this as Route);
    this.end();
    for (const controller of this.#controllers.values()) controller.release?.();
    this.#answer(value);
  }

  /** This route's own controller of that class, made now if need be; undefined when it has none. */
  controller<T extends object>(Class: ControllerClass<T>): T | undefined {
    const made = this.#controllers.get(Class);
    if (made || !this.#classes.includes(Class)) return made as T | undefined;
    const controller: T & ControllerHooks = new Class(this as Route);
    this.#controllers.set(Class, controller);
    // Made while its page is being drawn: what the start changes may only be drawn afterwards.
    this.after(0, () => controller.start?.());
    if (controller.firstFrame) {
      const frame = requestAnimationFrame(() => this.after(0, () => controller.firstFrame?.()));
      this.add(() => cancelAnimationFrame(frame));
    }
    return controller;
  }
}
