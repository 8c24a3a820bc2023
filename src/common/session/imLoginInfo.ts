import { type Infer, integer, model, text } from '#common/models/model.ts';
import { modelPreference } from '#common/preferences.ts';

/** The login data for the messaging service. */
export const ImLoginInfo = model('ImLoginInfo', {
  loginUserId: text,
  loginToken: text,
  extra: text,
  /** In ms. */
  firstLoginTime: integer,
});
export type ImLoginInfo = Infer<typeof ImLoginInfo>;

const stored = modelPreference('loginImInfo', 'login', ImLoginInfo);

export const readImLoginInfo = stored.read;
export const saveImLoginInfo = stored.save;
