/** Returns the unit in which this kind of energy is sold, or "" for other goods. */
export function energyUnitLabel(code: string | null | undefined): string {
  switch (code) {
    case 'CY':
    case '柴油':
      return 'L';
    case 'LNG':
    case 'JC':
      return 'kg';
    case 'D':
      return '度';
    default:
      return '';
  }
}
