import { showAgreementDialog } from './showAgreementDialog.tsx';

/** What everybody agrees to who signs in. */
const agreements = [
  { title: '用户注册与服务协议', systemType: 4, type: 3 },
  { title: '隐私政策', systemType: 4, type: 1 },
];

/** Answers whether the user agrees to both; 0 begins with the user agreement, 1 with the privacy policy. */
export const showLoginAgreementDialog = (first: number): Promise<boolean> =>
  showAgreementDialog(agreements, first);
