import { cooperationScene } from '../../cooperationScene.ts';

/** The same percent sign as on the map marker (v2/activity_marker.svg). */
const percent = `
<g fill="none" stroke="#fff" stroke-width="4" stroke-linecap="round" transform="scale(.85) translate(-29 -29)">
<circle cx="21" cy="22" r="4.5"/><circle cx="37" cy="36" r="4.5"/><path d="M38 18L20 40"/>
</g>`;

export default () => cooperationScene('#E5F2FE', '#0486FE', percent);
