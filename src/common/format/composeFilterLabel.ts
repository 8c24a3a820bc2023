/** Combines the specification and the name of goods: "0#" and "柴油" become "0#柴油", but "LNG" and "LNG" stay "LNG". */
export function composeFilterLabel(specification: string | null, goods: string | null): string {
  if (specification === '全部') return specification;
  return (specification === goods ? '' : (specification ?? '')) + (goods ?? '');
}
