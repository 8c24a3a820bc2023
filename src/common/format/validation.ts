const provinces = '京津沪渝冀豫云辽黑湘皖鲁新苏浙赣鄂桂甘晋蒙陕吉闽贵粤青藏川宁琼';

/**
 * A plate has seven characters (the last five may include a lowercase x), or eight for new-energy vehicles. 使
 * and 领 stand for embassies and consulates.
 */
const plate = new RegExp(`^(?:[${provinces}使领][A-Z0-9]{7}|[${provinces}][A-HJ-NP-Y][0-9A-HJ-NP-Zx]{5})$`);

export const isValidPlateNumber = (text: string): boolean => plate.test(text);

export const isValidPhone = (text: string): boolean => /^1[3-9]\d{9}$/.test(text);

export const isSixDigitCode = (text: string): boolean => /^[0-9]{6}$/.test(text);

/** Requires 8 to 18 letters and digits, with at least one lowercase letter, one uppercase letter and one digit. */
export const isValidLoginPassword = (text: string): boolean =>
  /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)[a-zA-Z\d]{8,18}$/.test(text);
