import type { FunctionComponent } from 'react';
import type { QueryTags } from '#kv_component_library/state/BaseQuery.ts';
import type { ControllerClass, Route } from './Route.ts';

/**
 * All pages by name. The app's table of routes extends this interface, so the compiler knows the names,
 * arguments and results of all pages, also in packages that open pages of the app.
 */
// biome-ignore lint/suspicious/noEmptyInterface: the app's table of routes extends it.
export interface Pages {}

export type PageName = keyof Pages;

/**
 * Promise of a page's module, with the types of the page's arguments and result. They are declared in the
 * table of routes, because inferring them from pages that open each other would be circular.
 */
export type LazyPage<Arguments extends object = NoArguments, Result = unknown> = Promise<{
  default: Page<Route<Result, Arguments>>;
}>;

export type NoArguments = Readonly<Record<string, never>>;

/**
 * A page component and its controller classes. Each opened page gets its own instances. Created by `page()`.
 */
export interface Page<Of extends Route = Route> extends FunctionComponent {
  controllers?: readonly ControllerClass<object, Of>[];
  tags?: QueryTags;
}

/** The type of this page's route, as its controllers receive it. */
export type PageRoute<Name extends PageName> = Name extends PageName
  ? Pages[Name] extends () => Promise<{ default: Page<infer Of> }>
    ? Of
    : never
  : never;

export type ResultOf<Name extends PageName> = Awaited<PageRoute<Name>['result']>;

/** The arguments that `push` needs after the name of this page. */
export type PushArgs<Name extends PageName, Arguments = PageRoute<Name>['arguments']> =
  Record<never, never> extends Arguments ? [args?: Arguments] : [args: Arguments];

/** Names of the pages that open without arguments. */
export type PageWithoutArguments = { [Name in PageName]: [] extends PushArgs<Name> ? Name : never }[PageName];
