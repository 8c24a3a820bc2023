import { makeAutoObservable, observableShallow, runInAction } from 'mobx';
import { createElement } from 'react';
import type { LazyPage, Page, PageName, PushArgs, ResultOf } from './Pages.ts';
import { type ControllerClass, type LayerOptions, type Opener, Route, type RouteOptions } from './Route.ts';

/**
 * A page whose code is being loaded. The user still waits for it if they haven't pressed back (`presses`
 * counts that) and haven't left the page `from` which it was opened.
 */
interface PageRequest {
  presses: number;
  from?: Route;
}

type BackInterceptor = { route?: Route; onBack: () => void };

/**
 * Duration in ms of the transitions when pages and dialogs open or close. NavigatorView.module.css uses the
 * same value.
 */
const transitionTime = 240;

/** If a page's code takes longer than this, in ms, a loading box appears. */
const loadingDelayMs = 300;

/** The stack of open pages, dialogs and sheets. All of them stay mounted; the last one is on top. */
export class Navigator implements Opener {
  readonly stack: Route[] = [];
  /** The routes to render: the stack, and closed routes until their transition has ended. */
  readonly layers: Route[] = [];
  #pages = new Map<string, () => LazyPage<never, never>>();
  /** Pages whose code is being loaded. */
  #loading = new Map<string, PageRequest>();
  #turn = 0;
  #interceptors: BackInterceptor[] = [];
  #backPresses = 0;
  #appControllers = new Map<unknown, object>();

  /** Called if a page's name is unknown or its code can't be loaded. */
  onMissingPage: (name: string, error?: unknown) => void = () => {};
  /** Called if a page fails to render. */
  onError: (error: unknown, pageName: string) => void = () => {};
  /** Covers the screen while a page's code loads. Returns a function that removes the cover. */
  showLoading: () => () => void = () => () => {};

  constructor() {
    makeAutoObservable(
      this,
      {
        stack: observableShallow,
        layers: observableShallow,
        onMissingPage: false,
        onError: false,
        showLoading: false,
        findController: false,
      },
      { autoBind: true },
    );
  }

  register(pages: Readonly<Record<string, () => LazyPage<never, never>>>): void {
    for (const [name, load] of Object.entries(pages)) this.#pages.set(name, load);
  }

  get top(): Route | undefined {
    return this.stack.at(-1);
  }

  /** The topmost page, ignoring the dialogs above it. */
  get currentPage(): Route | undefined {
    return this.stack.findLast((route) => route.isPage);
  }

  /**
   * Loads a page's code and opens the page, unless the user has moved on meanwhile. Resolves with the page's
   * result when it closes. While the code loads, further calls for the same page are ignored.
   */
  push<Name extends PageName>(name: Name, ...args: PushArgs<Name>): Promise<ResultOf<Name> | undefined> {
    return this.pushFrom(this.currentPage, name, ...args);
  }

  /** Like `push`, but only opens the page if the route `from` is still open when the code has loaded. */
  async pushFrom<Name extends PageName>(
    from: Route | undefined,
    name: Name,
    ...[args]: PushArgs<Name>
  ): Promise<ResultOf<Name> | undefined> {
    const request = { presses: this.#backPresses, from };
    if (this.#isCurrent(this.#loading.get(name))) return undefined;
    const page = await this.#load(name, request);
    if (!page || !this.#isCurrent(request)) return undefined;
    return this.#open<ResultOf<Name>>(name, page, args).result;
  }

  /**
   * Closes everything and opens this page. If called several times, the last call wins, even if its page
   * loads first.
   */
  async replaceAll<Name extends PageName>(name: Name, ...[args]: PushArgs<Name>): Promise<void> {
    const turn = ++this.#turn;
    const page = await this.#load(name);
    if (!page || turn !== this.#turn) return;
    // In one action, because an additional page on the stack, even for a moment, would change the browser's
    // history.
    runInAction(() => {
      const previous = [...this.stack];
      this.#open(name, page, args);
      for (const route of previous.reverse()) route.close();
    });
  }

  /** Like `replaceAll`, but does nothing if this page is already the current one. */
  async replaceAllUnlessCurrent<Name extends PageName>(name: Name, ...args: PushArgs<Name>): Promise<void> {
    if (this.currentPage?.name !== name) await this.replaceAll(name, ...args);
  }

  /** Shows a dialog, sheet or popup on top of everything. It closes together with the route `from`. */
  show<Result>(options: LayerOptions, from?: Route): Promise<Result | undefined> {
    const layer = this.#add<Result>({ ...options, isPage: false });
    if (from) layer.onDispose(from.onDispose(() => layer.close()));
    return layer.result;
  }

  /** Restarts a route in place, with new controllers. */
  remount(route: Route): void {
    const successor = new Route(route.options, this);
    for (const routes of [this.stack, this.layers]) routes.splice(routes.indexOf(route), 1, successor);
    route.replaceWith(successor);
  }

  /**
   * Called by a route that closes. Removes it from the stack at once, and from the screen after its
   * transition.
   */
  remove(route: Route): void {
    remove(this.stack, route);
    setTimeout(() => remove(this.layers, route), transitionTime);
  }

  /** Closes the topmost route, but never the last page. */
  pop(value?: unknown): void {
    if (this.stack.length > 1) this.top?.close(value);
  }

  /**
   * Closes everything above the named page. Returns whether that page is open; if it isn't, nothing closes.
   */
  popUntil(name: PageName): boolean {
    const index = this.stack.findLastIndex((route) => route.name === name);
    if (index >= 0) for (const route of this.stack.slice(index + 1).reverse()) route.close();
    return index >= 0;
  }

  /**
   * Handles the back key, the browser's back button and the back swipe. Returns whether there was something
   * to close.
   */
  back(): boolean {
    const { top } = this;
    this.#backPresses++;
    const interceptor = this.#interceptors.findLast(({ route }) => !route || route.isOnTop);
    if (interceptor) interceptor.onBack();
    else if (top?.refusesBack) return true;
    else if (this.stack.length > 1) top?.close();
    else return false;
    return true;
  }

  /**
   * Calls `onBack` instead of closing a route. The newest interceptor comes first; one that belongs to a
   * route only applies while that route is on top. Returns a function that removes it.
   */
  interceptBack(onBack: () => void, route?: Route): () => void {
    const interceptor = { route, onBack };
    this.#interceptors.push(interceptor);
    return () => {
      this.#interceptors = this.#interceptors.filter((other) => other !== interceptor);
    };
  }

  /** Registers an app-wide controller. */
  registerController(controller: object): void {
    this.#appControllers.set(controller.constructor, controller);
  }

  /**
   * Returns the nearest controller of this class: from the given route (by default the topmost), from the
   * routes below it, or app-wide. Returns undefined if there is none.
   */
  findController<T extends object>(Class: ControllerClass<T>, from = this.top): T | undefined {
    const below = this.stack.filter((route) => from && route.key < from.key).reverse();
    for (const route of from ? [from, ...below] : []) {
      const controller = route.controller(Class);
      if (controller) return controller;
    }
    return this.#appControllers.get(Class) as T | undefined;
  }

  #isCurrent(request: PageRequest | undefined): boolean {
    return request?.presses === this.#backPresses && !request.from?.isDisposed;
  }

  async #load(
    name: string,
    request: PageRequest = { presses: this.#backPresses },
  ): Promise<Page<never> | undefined> {
    const load = this.#pages.get(name);
    this.#loading.set(name, request);
    let endLoading = () => {};
    const timer = setTimeout(() => {
      endLoading = this.showLoading();
    }, loadingDelayMs);
    try {
      if (load) return (await load()).default;
      this.onMissingPage(name);
    } catch (error) {
      this.onMissingPage(name, error);
    } finally {
      clearTimeout(timer);
      endLoading();
      if (this.#loading.get(name) === request) this.#loading.delete(name);
    }
  }

  #open<Result>(name: string, page: Page<never>, args?: object): Route<Result> {
    return this.#add<Result>({
      name,
      view: createElement(page),
      arguments: args,
      controllers: page.controllers,
      tags: page.tags,
      isPage: true,
    });
  }

  #add<Result>(options: RouteOptions): Route<Result> {
    const route = new Route<Result>(options, this);
    this.stack.push(route as Route);
    this.layers.push(route as Route);
    return route;
  }
}

function remove(routes: Route[], route: Route): void {
  const index = routes.indexOf(route);
  if (index >= 0) routes.splice(index, 1);
}

export const appNavigator = new Navigator();
