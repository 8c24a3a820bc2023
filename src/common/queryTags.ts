declare module '#kv_component_library/state/BaseQuery.ts' {
  /**
   * `offer` stands for everything that attracts drivers, such as discounts and advertisements. `stock` is the
   * site's fuel, `supply` are goods that the platform sells to sites.
   */
  interface QueryTagMap
    extends Record<
      'account' | 'address' | 'goods' | 'money' | 'offer' | 'order' | 'site' | 'staff' | 'stock' | 'supply',
      never
    > {}
}

export {};
