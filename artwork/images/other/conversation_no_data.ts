import { emptyScene } from '../../emptyScene.ts';

/** An open, empty box. */
export default () =>
  emptyScene(`
<g filter="url(#shadow)">
<path fill="#BBDCFF" d="M134 92l66-24 66 24-66 26z"/>
<path fill="url(#paper)" d="M134 92l66 26v58l-60-22a9 9 0 0 1-6-8z"/>
<path fill="#CFE6FF" d="M266 92l-66 26v58l60-22a9 9 0 0 0 6-8z"/>
</g>
<path fill="#fff" d="M134 92l-22 22 64 25 24-21zM266 92l22 22-64 25-24-21z" filter="url(#shadow)"/>
<g stroke="url(#blue)" stroke-width="6"><path d="M200 28v20M170 36l7 15M230 36l-7 15"/></g>`);
