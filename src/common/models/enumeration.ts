type Values<N extends string, V extends string> = { readonly [K in V]: `${N}.${K}` };

/** A set of named values that read "Name.value" wherever they are turned into text, as in the log. */
export function enumeration<N extends string, V extends string>(name: N, ...values: V[]): Values<N, V> {
  return Object.fromEntries(values.map((value) => [value, `${name}.${value}`])) as Values<N, V>;
}

export type ValueOf<E> = E[keyof E];
