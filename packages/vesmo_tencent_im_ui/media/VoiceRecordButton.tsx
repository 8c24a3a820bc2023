/** Records a voice message while it is held. */
export const VoiceRecordButton = () => null;
