/** What else can be sent: photos, videos and files. */
export const ChatMorePanel = () => null;
