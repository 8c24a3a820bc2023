import { cooperationScene } from '../../cooperationScene.ts';

/** A medal for the site that is recommended. */
const star = 'M0-13l3.9 8.2 9 1.2-6.6 6.2 1.7 8.9L0 7.1l-8 4.4 1.7-8.9-6.6-6.2 9-1.2z';

export default () => cooperationScene('#FFF4E3', '#ED9120', `<path fill="#fff" d="${star}"/>`);
