declare module '#kv_component_library/state/Question.ts' {
  /** `offer` is whatever makes drivers pay less, or come; `stock` is fuel, `supply` the platform's own goods. */
  interface Subjects
    extends Record<
      'account' | 'address' | 'goods' | 'money' | 'offer' | 'order' | 'site' | 'staff' | 'stock' | 'supply',
      never
    > {}
}

export {};
