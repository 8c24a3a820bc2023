import { emptyScene } from '../../emptyScene.ts';

/** An empty shopping bag between two people. */
export default () =>
  emptyScene(`
<g filter="url(#shadow)">
<circle cx="146" cy="112" r="15" fill="#CFE6FF"/><path fill="#CFE6FF" d="M118 168c0-22 12-34 28-34s28 12 28 34z"/>
<circle cx="254" cy="112" r="15" fill="#CFE6FF"/><path fill="#CFE6FF" d="M226 168c0-22 12-34 28-34s28 12 28 34z"/>
<path fill="url(#paper)" d="M160 78h80l12 96h-104z"/>
</g>
<path d="M182 94V70a18 18 0 0 1 36 0v24" stroke="url(#blue)" stroke-width="6"/>
<path d="M184 134h32" stroke="#BBDCFF" stroke-width="6"/>`);
