import { mark } from '../../mark.ts';

/** The app's logo and the name "Vesmo" as pen strokes. */
export default () => `<svg xmlns="http://www.w3.org/2000/svg" width="396" height="120" fill="none">
<linearGradient id="blue" x2="0" y2="1"><stop stop-color="#3C9CFF"/><stop offset="1" stop-color="#0A6BE2"/></linearGradient>
<rect x="14" y="12" width="96" height="96" rx="22" fill="url(#blue)"/>
<g transform="translate(29.5 27.5) scale(.65)">${mark}</g>
<g transform="translate(142 34)" stroke="#1D2023" stroke-width="9.5" stroke-linecap="round" stroke-linejoin="round">
<path d="M0 0l20 52L40 0"/>
<path d="M54 35h33a16.5 17 0 1 0-5 12"/>
<path d="M127 24c-3-4-7-6-12-6-7 0-11 4-11 8 0 11 24 5 24 17 0 6-5 9-12 9-6 0-10-2-13-6"/>
<path d="M143 52V18M143 33c0-10 5-15 12-15s11 5 11 13v21M166 33c0-10 5-15 12-15s11 5 11 13v21"/>
<circle cx="221" cy="35.5" r="17"/>
</g></svg>`;
