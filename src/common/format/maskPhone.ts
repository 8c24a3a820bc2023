/** Hides the middle of a phone number: 138****0001 */
export const maskPhone = (phone: string): string => phone.replace(/^(.{3}).{4}/, '$1****');
