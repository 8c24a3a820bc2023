type Values<N extends string, V extends string> = { readonly [K in V]: `${N}.${K}` };

/** Creates a set of named values. Each value is the string "Name.value", which is readable in logs. */
export function enumeration<N extends string, V extends string>(name: N, ...values: V[]): Values<N, V> {
  return Object.fromEntries(values.map((value) => [value, `${name}.${value}`])) as Values<N, V>;
}

export type ValueOf<E> = E[keyof E];
