import type { ReactNode } from 'react';
import type { BaseQuery, QueryTags } from '#kv_component_library/state/BaseQuery.ts';
import { Lifetime } from './Lifetime.ts';
import type { PageName, PushArgs, ResultOf } from './Pages.ts';

/**
 * Optional methods of a controller. Any class can be a controller: it holds state and logic of a page, is
 * created when first needed, and released with its route.
 */
interface ControllerHooks {
  start?(): void;
  /** Called once, after `start()`, when the first frame since the controller's creation has been drawn. */
  firstFrame?(): void;
  release?(): void;
}

export type ControllerClass<T extends object = object, Of extends Route = never> = new (route: Of) => T;

export interface RouteOptions {
  name: string;
  view: ReactNode;
  arguments?: object;
  controllers?: readonly ControllerClass[];
  /** In addition to the tags of its controllers' queries. */
  tags?: QueryTags;
  /** A page hides what is below it. Dialogs, sheets and popups don't. */
  isPage: boolean;
  /** If true, the back key doesn't close it, only its own buttons do. */
  refusesBack?: boolean;
}

/** Options of a dialog, sheet or popup. */
export type LayerOptions = Omit<RouteOptions, 'isPage'>;

/**
 * Opens pages and dialogs: a route, which does so only while it is on top, or the navigator, which always
 * does (for app-wide events). The promises resolve with the result when the page or dialog closes.
 */
export interface Opener {
  push<Name extends PageName>(name: Name, ...args: PushArgs<Name>): Promise<ResultOf<Name> | undefined>;
  show<Result>(options: LayerOptions): Promise<Result | undefined>;
}

/** The part of the navigator that a route uses. */
interface Host {
  readonly top: Route | undefined;
  readonly currentPage: Route | undefined;
  pushFrom<Name extends PageName>(
    from: Route,
    name: Name,
    ...args: PushArgs<Name>
  ): Promise<ResultOf<Name> | undefined>;
  show<Result>(options: LayerOptions, from?: Route): Promise<Result | undefined>;
  remove(route: Route): void;
}

/**
 * One open page, dialog, sheet or popup. Timers and listeners that its controllers register here end when it
 * closes. The dialogs and sheets that it has opened close with it. It opens others only while nothing is on
 * top of it, so that a late response can't open something over another page.
 */
export class Route<Result = unknown, Arguments extends object = object> extends Lifetime implements Opener {
  static #count = 0;

  readonly key = ++Route.#count;
  readonly name: string;
  readonly view: ReactNode;
  readonly arguments: Arguments;
  readonly isPage: boolean;
  readonly refusesBack: boolean;
  /** Resolves when the route has closed, with the value passed to `close`, or undefined. */
  readonly result: Promise<Result | undefined>;

  readonly #classes: readonly ControllerClass[];
  readonly #controllers = new Map<ControllerClass, ControllerHooks>();
  readonly #children = new Set<Route>();
  readonly #host: Host;
  #resolve!: (value: unknown) => void;

  constructor(
    readonly options: RouteOptions,
    host: Host,
  ) {
    super();
    this.name = options.name;
    this.view = options.view;
    this.arguments = (options.arguments ?? {}) as Arguments;
    this.isPage = options.isPage;
    this.refusesBack = options.refusesBack ?? false;
    this.#classes = options.controllers ?? [];
    this.#host = host;
    this.result = new Promise((resolve) => {
      this.#resolve = resolve as (value: unknown) => void;
    });
  }

  /** True if the user is on this route and nothing is on top of it. */
  get isOnTop(): boolean {
    return this.#host.top === this;
  }

  /** Whether this is the page that the user sees, even if dialogs are open on top of it. */
  get isCurrentPage(): boolean {
    return this.#host.currentPage === this;
  }

  async push<Name extends PageName>(
    name: Name,
    ...args: PushArgs<Name>
  ): Promise<ResultOf<Name> | undefined> {
    return this.#mayOpen(name) ? this.#host.pushFrom(this, name, ...args) : undefined;
  }

  async show<R>(options: LayerOptions): Promise<R | undefined> {
    return this.#mayOpen(options.name) ? this.#host.show<R>(options, this) : undefined;
  }

  #mayOpen(name: string): boolean {
    // Logged because a button that does nothing is hard to explain. A common reason: a sheet must open things
    // through its own route, not through that of the page below.
    if (!this.isOnTop) console.info(`${this.name} opens no ${name}: it is covered or gone.`);
    return this.isOnTop;
  }

  /** Closes this route, wherever it is in the stack. Does nothing if it is already closed. */
  close(value?: Result): void {
    if (this.isDisposed) return;
    this.#host.remove(this);
    this.#release();
    this.#resolve(value);
  }

  /**
   * Creates the route of a part of this page that has its own controllers, such as a tab. Pages and dialogs
   * open through it only while `isShown` returns true and nothing is on top of the page.
   */
  createChild(options: Omit<LayerOptions, 'view'>, isShown: () => boolean): Route {
    const page = this;
    const child: Route = new Route(
      { ...options, view: null, isPage: false },
      {
        get top() {
          return page.isOnTop && isShown() ? child : undefined;
        },
        get currentPage() {
          return page.isCurrentPage && isShown() ? child : undefined;
        },
        pushFrom: (_, ...args) => page.push(...args),
        show: (layer) => page.show(layer),
        remove: () => this.#children.delete(child),
      },
    );
    this.#children.add(child);
    return child;
  }

  /**
   * Returns the queries of this route and its tabs. With `visibleOnly`, hidden tabs are left out, because
   * they refetch when the user switches to them.
   */
  activeQueries(visibleOnly = false): BaseQuery[] {
    const children = [...this.#children].filter((child) => !visibleOnly || child.isCurrentPage);
    return [this, ...children].flatMap(({ queries }) => [...queries]);
  }

  /** Ends this route in favour of another one, and resolves its result with that of the successor. */
  replaceWith(successor: Route): void {
    this.#release();
    this.#resolve(successor.result);
  }

  /**
   * Returns the controller of this class on this route or its tabs, and creates it if necessary. Returns
   * undefined if they don't have one.
   */
  controller<T extends object>(Class: ControllerClass<T>): T | undefined {
    const made = this.#controllers.get(Class);
    if (made) return made as T;
    if (!this.#classes.includes(Class)) {
      for (const child of this.#children) {
        const controller = child.controller(Class);
        if (controller) return controller;
      }
      return undefined;
    }
    const controller: T & ControllerHooks = this.run(() => new Class(this as never));
    this.#controllers.set(Class, controller);
    // Runs after the rendering, during which controllers are created, because `start` may change state that
    // is being rendered.
    this.after(0, () => controller.start?.());
    if (controller.firstFrame) {
      const frame = requestAnimationFrame(() => this.after(0, () => controller.firstFrame?.()));
      this.onDispose(() => cancelAnimationFrame(frame));
    }
    return controller;
  }

  #release(): void {
    for (const child of this.#children) child.close();
    this.dispose();
    for (const controller of this.#controllers.values()) controller.release?.();
  }
}
