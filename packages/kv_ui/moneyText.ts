/** Made at its first use: a slow phone takes long for it. */
let format: Intl.NumberFormat | undefined;

/** An amount of money as users read it, its thousands apart: "1,234.50"; "--" while it isn't known. */
export function moneyText(amount: number): string {
  format ??= new Intl.NumberFormat('zh-CN', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
  return Number.isNaN(amount) ? '--' : format.format(amount);
}
