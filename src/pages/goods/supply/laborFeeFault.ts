/** Returns an error message if the new labour fee is invalid, otherwise "". */
export function laborFeeFault(fee: number, current: number | null): string {
  if (fee < 0.01) return '工时费不能小于0.01';
  if (fee > 999) return '工时费不能大于999';
  return fee === current ? '工时费未变更' : '';
}
