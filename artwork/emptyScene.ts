/** Draws the picture of an empty list: white objects on a pale circle with a radius of 104 around (200, 102). */
export function emptyScene(things: string): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="400" viewBox="92 -6 216 216" fill="none" stroke-linecap="round" stroke-linejoin="round">
<defs>
<linearGradient id="paper" x2="0" y2="1"><stop stop-color="#fff"/><stop offset="1" stop-color="#E6F1FF"/></linearGradient>
<linearGradient id="blue" x2="0" y2="1"><stop stop-color="#4FA6FF"/><stop offset="1" stop-color="#177FF3"/></linearGradient>
<filter id="shadow" x="-30%" y="-20%" width="160%" height="160%">
<feDropShadow dx="0" dy="5" stdDeviation="6" flood-color="#0F57B5" flood-opacity=".18"/>
</filter>
</defs>
<circle cx="200" cy="102" r="104" fill="#EDF5FF"/>
<circle cx="108" cy="26" r="5" fill="#CFE6FF"/><circle cx="292" cy="14" r="8" fill="#DDEDFF"/>
${things}
</svg>`;
}
