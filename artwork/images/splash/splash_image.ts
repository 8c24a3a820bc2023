import { page } from '../../isometric/page.ts';
import { mark } from '../../mark.ts';

/** The app's logo at the centre of the splash screen. */
export default function splash_image(): string {
  return page(`
<g fill="#fff"><ellipse cx="375" cy="652" rx="46" ry="26.5" opacity=".2"/><ellipse cx="375" cy="652" rx="22" ry="12.7" opacity=".45"/></g>
<g transform="translate(265 409) scale(2.2)">${mark}</g>`);
}
