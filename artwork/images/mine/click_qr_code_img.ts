/**
 * Draws a pattern that looks like a QR code, computed by a formula and not from a text. The grid
 * has 25 × 25 modules of 11 units. `isCorner` keeps the dots away from the places where `corner`
 * draws the three large squares, so the two must agree on a width of 7 modules plus 1 for the
 * border.
 */
const module = 11;
const size = 25;
/**
 * (562 - 275) / 2 = 143.5. With the shift of 40 upwards, the code has a margin of 32.5 on each
 * side of the white sheet.
 */
const start = (562 - size * module) / 2;

/** Whether a position belongs to one of the three large squares of the QR code or to the white border around them. */
const isCorner = (x: number, y: number) => (x < 8 && (y < 8 || y > size - 9)) || (x > size - 9 && y < 8);

/** A QR code in a scan frame. The page shows below it how to scan. */
export default function clickQrCodeImg(): string {
  // The formula spreads the dots irregularly but gives the same ones each time. For (10, 0) the
  // sum is 70 + 100 % 3 = 71, and 71 % 5 = 1 is below 2, so the dot `M110 0h11v11h-11z` is drawn.
  // For (8, 0) it is 57, which leaves 2 and no dot.
  const dots = Array.from({ length: size * size }, (_, i) => [i % size, Math.floor(i / size)] as const)
    .filter(([x, y]) => !isCorner(x, y) && (x * 7 + y * 13 + x * y * 5 + ((x * x + y) % 3)) % 5 < 2)
    .map(([x, y]) => `M${x * module} ${y * module}h${module}v${module}h-${module}z`);
  // A stroke extends half its width to both sides, so the frame covers 0 to 77, exactly 7 modules.
  // The inner square covers 3 modules and starts at the third.
  const corner = (x: number, y: number) => `
<g transform="translate(${x * module} ${y * module})">
<rect x="5.5" y="5.5" width="66" height="66" rx="9" fill="none" stroke="url(#ink)" stroke-width="11"/>
<rect x="22" y="22" width="33" height="33" rx="5" fill="#177FF3"/>
</g>`;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="562" height="562">
<defs>
<linearGradient id="ground" x2="0" y2="1"><stop stop-color="#F4F9FF"/><stop offset="1" stop-color="#E1EFFF"/></linearGradient>
<linearGradient id="ink" x2="1" y2="1"><stop stop-color="#4FA6FF"/><stop offset="1" stop-color="#0F67D3"/></linearGradient>
<linearGradient id="beam" x2="0" y2="1"><stop stop-color="#177FF3" stop-opacity="0"/><stop offset="1" stop-color="#177FF3" stop-opacity=".28"/></linearGradient>
<filter id="shadow" x="-20%" y="-20%" width="140%" height="150%">
<feDropShadow dx="0" dy="12" stdDeviation="16" flood-color="#0F57B5" flood-opacity=".16"/>
</filter>
</defs>
<rect width="562" height="562" rx="24" fill="url(#ground)"/>
<rect x="111" y="71" width="340" height="340" rx="28" fill="#fff" filter="url(#shadow)"/>
<g transform="translate(${start} ${start - 40})">
<path fill="#2B3A5E" d="${dots.join('')}"/>
${corner(0, 0)}${corner(size - 7, 0)}${corner(0, size - 7)}
</g>
<path fill="url(#beam)" d="M92 150h378v96H92z"/>
<path stroke="#177FF3" stroke-width="5" stroke-linecap="round" d="M92 246h378"/>
<path fill="none" stroke="#177FF3" stroke-width="9" stroke-linecap="round" stroke-linejoin="round" d="M78 92V52q0-14 14-14h40M430 38h40q14 0 14 14v40M484 390v40q0 14-14 14h-40M132 444H92q-14 0-14-14v-40"/>
</svg>`;
}
