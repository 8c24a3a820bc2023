/** What stands where nothing is, 400 × 200: a few white things on pale ground. */
export function emptyScene(things: string): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="200" fill="none" stroke-linecap="round" stroke-linejoin="round">
<defs>
<linearGradient id="paper" x2="0" y2="1"><stop stop-color="#fff"/><stop offset="1" stop-color="#E6F1FF"/></linearGradient>
<linearGradient id="blue" x2="0" y2="1"><stop stop-color="#4FA6FF"/><stop offset="1" stop-color="#177FF3"/></linearGradient>
<filter id="shadow" x="-30%" y="-20%" width="160%" height="160%">
<feDropShadow dx="0" dy="5" stdDeviation="6" flood-color="#0F57B5" flood-opacity=".18"/>
</filter>
</defs>
<ellipse cx="200" cy="112" rx="150" ry="84" fill="#EDF5FF"/>
<circle cx="72" cy="58" r="6" fill="#CFE6FF"/><circle cx="336" cy="46" r="9" fill="#DDEDFF"/>
${things}
</svg>`;
}
