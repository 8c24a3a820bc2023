/** The app's logo (100 × 100): a road in the shape of a map pin, with a drop of fuel in the middle. */
export const mark = `<g fill="#fff">
<path fill="none" stroke="#fff" stroke-width="15" stroke-linecap="round" d="M50 89C43 79 20 64 20 41a30 30 0 0 1 60 0c0 10-5 19-11 26"/>
<path d="M50 24c4 6 12 12.5 12 20.5a12 12 0 0 1-24 0C38 36.5 46 30 50 24z"/>
</g>`;
