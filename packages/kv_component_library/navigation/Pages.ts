import type { FunctionComponent } from 'react';
import type { QueryTags } from '#kv_component_library/state/BaseQuery.ts';
import type { ControllerClass, Route } from './Route.ts';

/**
 * All pages by name. The app's table of routes extends it: so the compiler knows which names there are, and what each
 * page takes and answers, also in packages that open pages of the app.
 */
// biome-ignore lint/suspicious/noEmptyInterface: it is the table that fills it.
export interface Pages {}

export type PageName = keyof Pages;

/**
 * A page's code on its way, with what the page takes when it opens and answers when it closes. Each row of the table
 * says it: found out from the page, which may open others, it could lead in a circle.
 */
export type LazyPage<Arguments extends object = NoArguments, Result = unknown> = Promise<{
  default: Page<Route<Result, Arguments>>;
}>;

export type NoArguments = Readonly<Record<string, never>>;

/** A page component and the controllers that are its own; made by `page()`. */
export interface Page<Of extends Route = Route> extends FunctionComponent {
  controllers?: readonly ControllerClass<object, Of>[];
  tags?: QueryTags;
}

/** The route of the page with that name, as its controllers get it. */
export type PageRoute<Name extends PageName> = Name extends PageName
  ? Pages[Name] extends () => Promise<{ default: Page<infer Of> }>
    ? Of
    : never
  : never;

export type ResultOf<Name extends PageName> = Awaited<PageRoute<Name>['result']>;

/** What has to be said besides a page's name to open it. */
export type PushArgs<Name extends PageName, Arguments = PageRoute<Name>['arguments']> =
  Record<never, never> extends Arguments ? [args?: Arguments] : [args: Arguments];

/** A page that opens by its name alone. */
export type PageWithoutArguments = { [Name in PageName]: [] extends PushArgs<Name> ? Name : never }[PageName];
