export const NoticeListView = () => null;
