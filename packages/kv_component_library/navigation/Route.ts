import type { ReactNode } from 'react';
import type { BaseQuery, QueryTags } from '#kv_component_library/state/BaseQuery.ts';
import { Lifetime } from './Lifetime.ts';
import type { PageName, PushArgs, ResultOf } from './Pages.ts';

/**
 * State and decisions of a page: any class. Made when something first asks for it, released with its route.
 * These hooks are called where it has them.
 */
interface ControllerHooks {
  start?(): void;
  /** Runs once the first frame after the controller's start has been drawn. */
  firstFrame?(): void;
  release?(): void;
}

export type ControllerClass<T extends object = object, Of extends Route = never> = new (route: Of) => T;

export interface RouteOptions {
  name: string;
  view: ReactNode;
  arguments?: object;
  controllers?: readonly ControllerClass[];
  /** Besides what its controllers ask about. */
  tags?: QueryTags;
  /** A page hides what lies below it; a dialog, sheet or popup lets it show. */
  isPage: boolean;
  /** Only its own controls close it, not the back key. */
  refusesBack?: boolean;
}

/** What lies on a page: a dialog, sheet or popup. */
export type LayerOptions = Omit<RouteOptions, 'isPage'>;

/**
 * Who opens pages and dialogs. A route does it only while the user is there; the navigator always, for what
 * concerns the whole app. Both answer the result when what they opened closes.
 */
export interface Opener {
  push<Name extends PageName>(name: Name, ...args: PushArgs<Name>): Promise<ResultOf<Name> | undefined>;
  show<Result>(options: LayerOptions): Promise<Result | undefined>;
}

/** What a route needs of the navigator that holds it. */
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
 * One open page, dialog, sheet or popup, and the handle to close just this one. What its controllers
 * start through it (it is a lifetime) ends when it closes, and so do the dialogs and sheets that they open through
 * it; anything opens only while nothing lies on it, so that no late answer surprises a user who has gone elsewhere.
 */
export class Route<Result = unknown, Arguments extends object = object> extends Lifetime implements Opener {
  static #count = 0;

  readonly key = ++Route.#count;
  readonly name: string;
  readonly view: ReactNode;
  readonly arguments: Arguments;
  readonly isPage: boolean;
  readonly refusesBack: boolean;
  /** Comes when the route has closed: the value it was closed with, or undefined. */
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

  /** The user is here, and nothing lies on it. */
  get isOnTop(): boolean {
    return this.#host.top === this;
  }

  /** The user sees this page, perhaps with dialogs on it. */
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
    // What a sheet opens goes through the sheet's own route: a button that does nothing has to be explained.
    if (!this.isOnTop) console.info(`${this.name} opens no ${name}: it is covered or gone.`);
    return this.isOnTop;
  }

  /** Closes this very route, wherever it lies; nothing happens when it has closed already. */
  close(value?: Result): void {
    if (this.isDisposed) return;
    this.#host.remove(this);
    this.#release();
    this.#resolve(value);
  }

  /**
   * A part of this page with controllers of its own, such as a tab. What it opens opens only while `isShown` and
   * nothing lies on the page.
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

  /** All that it shows, with its parts, or with `visibleOnly` only what is in sight: a tab asks when the user comes to it. */
  activeQueries(visibleOnly = false): BaseQuery[] {
    const children = [...this.#children].filter((child) => !visibleOnly || child.isCurrentPage);
    return [this, ...children].flatMap(({ queries }) => [...queries]);
  }

  /** Ends in favour of another one: who waits for this one's result gets that one's. */
  replaceWith(successor: Route): void {
    this.#release();
    this.#resolve(successor.result);
  }

  /** The controller of that class of this route or its parts, made now if need be; undefined when it has none. */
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
    // Made while its page is being drawn: what the start changes may only be drawn afterwards.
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
