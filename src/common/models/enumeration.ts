type Values<N extends string, V extends string> = { readonly [K in V]: `${N}.${K}` };

/**
 * A set of named values that read "Name.value" wherever they are turned into text, as in the log.
 * `nameOf` gives the part after the point.
 */
export function enumeration<N extends string, V extends string>(name: N, ...values: V[]): Values<N, V> {
  return Object.fromEntries(values.map((value) => [value, `${name}.${value}`])) as Values<N, V>;
}

export type ValueOf<E> = E[keyof E];

export const nameOf = <T extends string>(value: `${string}.${T}`): T =>
  value.slice(value.indexOf('.') + 1) as T;
