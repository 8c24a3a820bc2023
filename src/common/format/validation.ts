const provinces = '京津沪渝冀豫云辽黑湘皖鲁新苏浙赣鄂桂甘晋蒙陕吉闽贵粤青藏川宁琼';

/** Seven characters (a small x may stand among the last five), or eight for new energy; 使 and 领 are embassies. */
const plate = new RegExp(`^(?:[${provinces}使领][A-Z0-9]{7}|[${provinces}][A-HJ-NP-Y][0-9A-HJ-NP-Zx]{5})$`);

export const isValidPlateNumber = (text: string): boolean => plate.test(text);

export const isValidPhone = (text: string): boolean => /^1[3-9]\d{9}$/.test(text);

export const isSixDigitCode = (text: string): boolean => /^[0-9]{6}$/.test(text);

/** 8 to 18 letters and digits, among them a small letter, a capital and a digit. */
export const isValidLoginPassword = (text: string): boolean =>
  /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)[a-zA-Z\d]{8,18}$/.test(text);
