import { cooperationScene } from '../../cooperationScene.ts';

/** A present for who comes to the site. */
const present = `
<path fill="#fff" d="M-12-5h24v5h-24zM-10.5 2h21v10h-21z"/>
<path fill="none" stroke="#fff" stroke-width="2.6" stroke-linejoin="round" d="M0-6c-3-7-10-7-9-3 .6 2.4 5 3 9 3zc3-7 10-7 9-3-.6 2.4-5 3-9 3z"/>
<path stroke="#0486FE" stroke-width="2.4" d="M0-5v17"/>`;

export default () => cooperationScene('#E5F2FE', '#0486FE', present);
