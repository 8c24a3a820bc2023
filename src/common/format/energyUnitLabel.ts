/** The unit in which an energy kind is sold, "" for anything else. */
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
