/** Kinds of pictures by their subject. The values are codes of the services that store and recognise pictures. */
export const PictureKind = {
  /** The side of an identity card with the portrait. */
  IDPortraitFace: '1',
  /** The side with the national emblem. */
  IDNationalEmblem: '2',
  businessLicense: '12',
  site: '4',
  other: '99',
} as const;
export type PictureKind = (typeof PictureKind)[keyof typeof PictureKind];
