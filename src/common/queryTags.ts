declare module '#kv_component_library/state/BaseQuery.ts' {
  /** `offer` is whatever makes drivers pay less, or come; `stock` is fuel, `supply` the platform's own goods. */
  interface QueryTagMap
    extends Record<
      'account' | 'address' | 'goods' | 'money' | 'offer' | 'order' | 'site' | 'staff' | 'stock' | 'supply',
      never
    > {}
}

export {};
