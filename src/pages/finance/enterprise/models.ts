import { type Codec, type Infer, model, textOrEmpty } from '#common/models/model.ts';

const trimmed: Codec<string> = { read: (value) => textOrEmpty.read(value).trim() };

/** What Alipay is to ask its user, signed by the platform. */
export const AlipayAuthInfo = model('AlipayAuthInfo', { authInfo: trimmed });

export const AlipayUser = model('AlipayUser', { openId: trimmed });

/** The company behind the site's account. */
export const MemberVirtualAccount = model('MemberVirtualAccount', {
  /** Its credit code. */
  identiNum: trimmed,
  memName: trimmed,
});

/** Lets a company register with Alipay, at a computer. */
export const Invitation = model('Invitation', { pcInviteUrl: trimmed });
export type Invitation = Infer<typeof Invitation>;

/** A whole page that leads to where the agreement is signed. */
export const AgreementForm = model('AgreementForm', { pageForm: trimmed });
