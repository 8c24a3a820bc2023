/** Draws a site's application with a round badge that shows its state. 400 × 320. */
export function applicationForm(light: string, dark: string, sign: string): string {
  // The sign is path data in the coordinates of the whole picture, not of the badge, so a caller
  // must draw it around the badge's centre at (266, 220). It is only stroked, because the root
  // element sets `fill` to none, and it should stay within the coloured disc with its radius of
  // 36, as a white stroke would vanish on the white ring around it. The badge follows the sheet
  // because later elements cover earlier ones.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="320" fill="none">
<defs>
<linearGradient id="paper" x2="0" y2="1"><stop stop-color="#fff"/><stop offset="1" stop-color="#EDF5FF"/></linearGradient>
<linearGradient id="clip" x2="0" y2="1"><stop stop-color="#4FA6FF"/><stop offset="1" stop-color="#177FF3"/></linearGradient>
<linearGradient id="sign" x2="0" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>
<filter id="shadow" x="-30%" y="-20%" width="160%" height="150%">
<feDropShadow dx="0" dy="8" stdDeviation="9" flood-color="#0F57B5" flood-opacity=".18"/>
</filter>
</defs>
<ellipse cx="200" cy="162" rx="176" ry="134" fill="#EDF5FF"/>
<rect x="118" y="52" width="154" height="208" rx="18" fill="url(#paper)" filter="url(#shadow)"/>
<rect x="160" y="40" width="70" height="26" rx="13" fill="url(#clip)"/>
<circle cx="158" cy="108" r="17" fill="#D3E8FF"/>
<g stroke-width="9" stroke-linecap="round">
<path stroke="#86BDF8" d="M190 101h52"/>
<path stroke="#D3E6FC" d="M190 118h34M144 152h98M144 176h98M144 200h56M144 224h40"/>
</g>
<circle cx="266" cy="220" r="45" fill="#fff" filter="url(#shadow)"/>
<circle cx="266" cy="220" r="36" fill="url(#sign)"/>
<path stroke="#fff" stroke-width="7.5" stroke-linecap="round" stroke-linejoin="round" d="${sign}"/>
</svg>`;
}
