/*
 * Places an isometric phone between two layers of flat clouds. The phone's screen is a drawing in
 * its own small coordinate system, which `panel` receives together with the size of the phone. The
 * clouds use picture coordinates instead, and their position in the template decides whether they
 * are behind the phone or in front of it.
 */
import { isometric } from '../../isometric/isometric.ts';
import { panel } from '../../isometric/panel.ts';

/**
 * Drawn for a panel of 22 × 38: the blue screen of 20 × 36 leaves a border of 1 on each side. A
 * change to the panel's size needs a change here too.
 */
const arrow = `
<rect x="1" y="1" width="20" height="36" rx="2.8" fill="#1C7DF0"/>
<circle cx="11" cy="16" r="7" fill="#fff"/>
<path fill="none" stroke="#177FF3" stroke-width="1.9" stroke-linecap="round" stroke-linejoin="round" d="M11 19.6v-7.2M7.8 15.4l3.2-3.2 3.2 3.2"/>
<path stroke="#A9D4FF" stroke-width="1.6" stroke-linecap="round" d="M6.5 27.5h9M8.5 31h5"/>`;

/** A phone that rises out of clouds. At the bottom, the picture fades into the white dialog. */
export default function upgradeViewImg(): string {
  const iso = isometric(303, 180, 4.3);
  // The outline lies around its own origin with a flat base at y = 20, so a cloud's lower edge is
  // at y + 20 × scale. The cloud at y = 226 with a scale of 1.35 ends at 253.
  const cloud = (x: number, y: number, scale: number, opacity = 1) =>
    `<path transform="translate(${x} ${y}) scale(${scale})" fill="#fff" opacity="${opacity}" d="M-46 20a18 18 0 0 1 4-36 26 26 0 0 1 48-9 20 20 0 0 1 30 12 17 17 0 0 1 8 33z"/>`;
  // The five large clouds follow the panel and cover its foot. The fade must come last to cover
  // them as well; it becomes fully white at y = 256, the lower edge.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="606" height="256">
<defs>
<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#9CCDFF"/><stop offset="1" stop-color="#E9F4FF"/></linearGradient>
<linearGradient id="fade" x2="0" y2="1"><stop stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#fff"/></linearGradient>
<radialGradient id="glow"><stop stop-color="#fff" stop-opacity=".85"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
</defs>
<path fill="url(#sky)" d="M0 0h606v256H0z"/>
<ellipse cx="303" cy="140" rx="230" ry="150" fill="url(#glow)"/>
${cloud(96, 74, 0.8, 0.75)}${cloud(500, 96, 0.95, 0.75)}${cloud(404, 44, 0.45, 0.6)}${cloud(206, 40, 0.38, 0.6)}
<path fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" d="M196 128v46M222 104v30M386 120v52M412 148v26"/>
${panel(iso, [-11, 0, -6], [22, 38, 2.4], ['#F3F8FF', '#0F67D3'], arrow)}
${cloud(228, 226, 1.35)}${cloud(392, 236, 1.4)}${cloud(110, 246, 1.5)}${cloud(500, 248, 1.6)}${cloud(300, 250, 1.3)}
<path fill="url(#fade)" d="M0 206h606v50H0z"/>
</svg>`;
}
