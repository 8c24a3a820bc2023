import { type Codec, type Infer, model, textOrEmpty } from '#common/models/model.ts';

const trimmed: Codec<string> = { read: (value) => textOrEmpty.read(value).trim() };

/** The request that is passed to Alipay, signed by the platform. */
export const AlipayAuthInfo = model('AlipayAuthInfo', { authInfo: trimmed });

export const AlipayUser = model('AlipayUser', { openId: trimmed });

/** The company to which the site's account belongs. */
export const MemberVirtualAccount = model('MemberVirtualAccount', {
  /** Unified social credit code of the company. */
  identiNum: trimmed,
  memName: trimmed,
});

/** An invitation for a company to register with Alipay on a computer. */
export const Invitation = model('Invitation', { pcInviteUrl: trimmed });
export type Invitation = Infer<typeof Invitation>;

/** HTML of the page on which the agreement is signed. */
export const AgreementForm = model('AgreementForm', { pageForm: trimmed });
