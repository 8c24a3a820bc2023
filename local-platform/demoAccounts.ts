/** The demo accounts, as lines for the terminal. */
export const demoAccounts = [
  'Demo accounts (password Vesmo1234, SMS code 123456):',
  '  13800000001  owner of 高新路综合能源站, trade password 135790',
  '  13800000002  staff member of that site',
  '  13800000003  no site yet',
  '  13800000004  application for a site under review',
  '  13800000005  application for a site rejected',
  '  13800000006  owner of 凤城北路加油站, still with the initial password',
];
