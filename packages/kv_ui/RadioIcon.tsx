import dot from '#assets/images/other/circular_sel_blue.webp';
import ring from '#assets/images/other/circular_sel_white.webp';
import blueOff from '#assets/images/other/ic_radio_nor_blue.webp';
import whiteOff from '#assets/images/other/ic_radio_nor_white.webp';
import blueOn from '#assets/images/other/ic_radio_sel_blue.webp';
import whiteOn from '#assets/images/other/ic_radio_sel_white.webp';
import { LocalImage } from './LocalImage.tsx';

const pictures = {
  blue: { on: blueOn, off: blueOff },
  /** For dark backgrounds. */
  white: { on: whiteOn, off: whiteOff },
  circular: { on: dot, off: ring },
};

export interface RadioIconProps {
  checked: boolean;
  look?: keyof typeof pictures;
  /** In design units. */
  size?: number;
}

/** The mark in front of an option. The row that contains it handles the taps. */
export function RadioIcon({ checked, look = 'blue', size = 34 }: RadioIconProps) {
  return <LocalImage src={pictures[look][checked ? 'on' : 'off']} width={size} height={size} />;
}
