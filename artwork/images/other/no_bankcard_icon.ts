import { emptyScene } from '../../emptyScene.ts';

/** An empty card. */
export default () =>
  emptyScene(`
<rect x="122" y="46" width="156" height="100" rx="14" fill="url(#paper)" filter="url(#shadow)"/>
<path fill="#CFE6FF" d="M122 68h156v20H122z"/>
<path stroke="#9CCBFB" stroke-width="6" d="M142 118h44M204 118h18"/>
<circle cx="252" cy="118" r="9" fill="url(#blue)"/><circle cx="240" cy="118" r="9" fill="#9CCBFB"/>`);
