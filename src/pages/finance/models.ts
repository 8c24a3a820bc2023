import { id, model, type Of } from '#common/models/model.ts';
import { textPreference } from '#common/preferences.ts';

export const DigitalAccountSummary = model('DigitalAccountSummary', { id });
export type DigitalAccountSummary = Of<typeof DigitalAccountSummary>;

export const digitalAccountId = textPreference('digitalAccountId');
