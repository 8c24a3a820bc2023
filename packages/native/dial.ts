/** Opens the phone's dialler with this number. The user has to start the call. */
export function dial(number: string): void {
  location.href = `tel:${number.replace(/[^\d+]/g, '')}`;
}
