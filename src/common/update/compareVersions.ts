/**
 * Returns a negative number if version `a` is older than `b`, and a positive one if it is newer: 1.2.9 <
 * 1.2.10, and 1.2 = 1.2.0.
 */
export function compareVersions(a: string, b: string): number {
  const [left, right] = [numbersOf(a), numbersOf(b)];
  for (let i = 0; i < Math.max(left.length, right.length); i++) {
    const difference = (left[i] ?? 0) - (right[i] ?? 0);
    if (difference) return difference;
  }
  return 0;
}

function numbersOf(version: string): number[] {
  if (!/^\d+(\.\d+)*$/.test(version)) throw new RangeError(`"${version}" is not a version.`);
  return version.split('.').map(Number);
}
