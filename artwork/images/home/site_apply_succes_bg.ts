/** A check mark with confetti. At the bottom, the picture fades into the white dialog. */
export default function siteApplySuccessBg(): string {
  const colours = ['#FFC94D', '#FF8A65', '#4FA6FF', '#5BD6C0'];
  // Positions come from the index instead of random numbers, so each run gives the same picture.
  // The remainders keep x below 606 and y below 130. For example, i = 1 gives (103, 59), a turn of
  // 67° and the second colour.
  const confetti = Array.from({ length: 26 }, (_, i) => {
    const [x, y, turn] = [(i * 83 + 20) % 606, (i * 47 + 12) % 130, (i * 67) % 180];
    return `<rect x="${x}" y="${y}" width="14" height="7" rx="2" fill="${colours[i % colours.length]}" opacity=".8" transform="rotate(${turn} ${x} ${y})"/>`;
  });
  // The badge follows the confetti and hides the pieces behind it. The sky is white from 80 % of
  // the height, y = 176, downwards.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="606" height="220">
<defs>
<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#B9DCFF"/><stop offset=".8" stop-color="#fff"/></linearGradient>
<linearGradient id="badge" x2="0" y2="1"><stop stop-color="#4FA6FF"/><stop offset="1" stop-color="#177FF3"/></linearGradient>
</defs>
<path fill="url(#sky)" d="M0 0h606v220H0z"/>
${confetti.join('')}
<circle cx="303" cy="84" r="48" fill="url(#badge)" stroke="#fff" stroke-width="8"/>
<path fill="none" stroke="#fff" stroke-width="8" stroke-linecap="round" stroke-linejoin="round" d="M282 85l15 15 28-30"/>
</svg>`;
}
