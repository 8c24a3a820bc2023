import { emptyScene } from '../../emptyScene.ts';

/** An empty sheet on a clipboard. */
export default () =>
  emptyScene(`
<rect x="146" y="34" width="108" height="140" rx="13" fill="url(#paper)" filter="url(#shadow)"/>
<rect x="176" y="25" width="48" height="19" rx="9.5" fill="url(#blue)"/>
<g stroke-width="7"><path stroke="#9CCBFB" d="M168 72h40"/><path stroke="#D3E6FC" d="M168 94h64M168 116h64M168 138h34"/></g>`);
