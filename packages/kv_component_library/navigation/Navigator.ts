import { makeAutoObservable, observableShallow, runInAction } from 'mobx';
import { createElement } from 'react';
import type { LazyPage, Page, PageName, PushArgs, ResultOf } from './Pages.ts';
import { type ControllerClass, type LayerOptions, type Opener, Route, type RouteOptions } from './Route.ts';

/** Somebody waits for a page: as long as nobody has pressed back or left the page from which they asked. */
interface PageRequest {
  presses: number;
  from?: Route;
}

type BackInterceptor = { route?: Route; onBack: () => void };

/** How long pages and dialogs take to come and go, in ms; the styles of NavigatorView say the same. */
const transitionTime = 240;

/** Code that comes sooner, in ms, needs no loading box. */
const loadingDelayMs = 300;

/** The stack of open pages with the dialogs and sheets between them, all alive, the last one on top. */
export class Navigator implements Opener {
  readonly stack: Route[] = [];
  /** What is on screen: the stack and, until they have slid away, the routes that have just closed. */
  readonly layers: Route[] = [];
  #pages = new Map<string, () => LazyPage<never, never>>();
  /** Pages whose code is on its way. */
  #loading = new Map<string, PageRequest>();
  #turn = 0;
  #interceptors: BackInterceptor[] = [];
  #backPresses = 0;
  #appControllers = new Map<unknown, object>();

  /** Told when a page's name is unknown or its code can't be loaded. */
  onMissingPage: (name: string, error?: unknown) => void = () => {};
  /** Told when a page can't be drawn. */
  onError: (error: unknown, pageName: string) => void = () => {};
  /** Covers the screen while a page's code takes long; answers how to take that away. */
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

  /** The page in sight, whatever dialogs lie on it. */
  get currentPage(): Route | undefined {
    return this.stack.findLast((route) => route.isPage);
  }

  /**
   * Opens a page on top, if it is still wanted when its code is there; its result comes when it closes. Until then a
   * second call is dropped.
   */
  push<Name extends PageName>(name: Name, ...args: PushArgs<Name>): Promise<ResultOf<Name> | undefined> {
    return this.pushFrom(this.currentPage, name, ...args);
  }

  /** Like `push`, for a route: the page is wanted as long as that is open. */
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

  /** Opens a page as the only one. Of several calls the last one counts, whichever page loads first. */
  async replaceAll<Name extends PageName>(name: Name, ...[args]: PushArgs<Name>): Promise<void> {
    const turn = ++this.#turn;
    const page = await this.#load(name);
    if (!page || turn !== this.#turn) return;
    // At once: a page more for a moment would send the browser's history there and back.
    runInAction(() => {
      const previous = [...this.stack];
      this.#open(name, page, args);
      for (const route of previous.reverse()) route.close();
    });
  }

  /** Like `replaceAll`, but nothing happens on the page itself. */
  async replaceAllUnlessCurrent<Name extends PageName>(name: Name, ...args: PushArgs<Name>): Promise<void> {
    if (this.currentPage?.name !== name) await this.replaceAll(name, ...args);
  }

  /** Lays a dialog, sheet or popup on whatever is open; it doesn't outlive the route that it belongs to. */
  show<Result>(options: LayerOptions, from?: Route): Promise<Result | undefined> {
    const layer = this.#add<Result>({ ...options, isPage: false });
    if (from) layer.onDispose(from.onDispose(() => layer.close()));
    return layer.result;
  }

  /** Begins a route anew in its place, with fresh controllers. */
  remount(route: Route): void {
    const successor = new Route(route.options, this);
    for (const routes of [this.stack, this.layers]) routes.splice(routes.indexOf(route), 1, successor);
    route.replaceWith(successor);
  }

  /** For routes that close: out of the stack at once, off the screen when it has slid away. */
  remove(route: Route): void {
    remove(this.stack, route);
    setTimeout(() => remove(this.layers, route), transitionTime);
  }

  /** Closes the topmost route; the last page stays. */
  pop(value?: unknown): void {
    if (this.stack.length > 1) this.top?.close(value);
  }

  /** Closes all that lies on the named page. Answers whether there is such a page: without one nothing closes. */
  popUntil(name: PageName): boolean {
    const index = this.stack.findLastIndex((route) => route.name === name);
    if (index >= 0) for (const route of this.stack.slice(index + 1).reverse()) route.close();
    return index >= 0;
  }

  /** A press of the back key, of the browser's back button or a swipe. Answers whether it was used. */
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
   * Takes back presses, the newest interceptor first; one of a route only while that route is on top.
   * Answers how to end it.
   */
  interceptBack(onBack: () => void, route?: Route): () => void {
    const interceptor = { route, onBack };
    this.#interceptors.push(interceptor);
    return () => {
      this.#interceptors = this.#interceptors.filter((other) => other !== interceptor);
    };
  }

  /** Keeps a controller for as long as the app runs. */
  registerController(controller: object): void {
    this.#appControllers.set(controller.constructor, controller);
  }

  /**
   * Finds a controller by its class: on the given route (the topmost without one), on those below it, then
   * among the app's own. Undefined tells that no open page has registered it.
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

/** The app's one navigator. */
export const appNavigator = new Navigator();
