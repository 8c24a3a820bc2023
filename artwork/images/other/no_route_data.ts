import { emptyScene } from '../../emptyScene.ts';

/** A map with an empty road between two places. */
export default () =>
  emptyScene(`
<path fill="url(#paper)" filter="url(#shadow)" d="M110 78l60-18 60 18 60-18v88l-60 18-60-18-60 18z"/>
<path fill="#DCECFE" d="M170 60l60 18v88l-60-18z"/>
<path stroke="#9CCBFB" stroke-width="6" stroke-dasharray="2 13" d="M140 138c36 6 30-34 62-30s36 22 58-8"/>
<circle cx="138" cy="138" r="9" fill="#fff" stroke="url(#blue)" stroke-width="6"/>
<path fill="url(#blue)" d="M262 101c-12-14-22-25-22-38a22 22 0 0 1 44 0c0 13-10 24-22 38z"/><circle cx="262" cy="63" r="8.500" fill="#fff"/>`);
