const units = ['B', 'K', 'M', 'G'];

/** Formats 1,572,864 bytes as "1.50M". */
export function formatFileSize(bytes: number): string {
  let value = bytes;
  let unit = 0;
  while (value > 1024 && unit < units.length - 1) {
    value /= 1024;
    unit++;
  }
  return value.toFixed(2) + units[unit];
}
