/** The name of a kind of goods: "0#" of "柴油" is "0#柴油", and "LNG" of "LNG" is "LNG". */
export function composeFilterLabel(specification: string | null, goods: string | null): string {
  if (specification === '全部') return specification;
  return (specification === goods ? '' : (specification ?? '')) + (goods ?? '');
}
