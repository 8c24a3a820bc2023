/** Opens the phone's dialler with the number filled in; the user starts the call. */
export function dial(number: string): void {
  location.href = `tel:${number.replace(/[^\d+]/g, '')}`;
}
