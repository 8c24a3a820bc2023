import { cooperationScene } from '../../cooperationScene.ts';

/** The same thumb as on the map marker (v2/recommend_marker.svg). */
const thumb =
  'M15 27h6v15h-6zM24 26.5l6.5-12.5c3 0 4.5 2 4 5l-1 6h8.5c2.2 0 3.5 1.8 3 3.8l-2.7 10.3c-.5 1.8-1.8 2.9-3.6 2.9H24z';

export default () =>
  cooperationScene(
    '#FFF4E3',
    '#ED9120',
    `<path fill="#fff" transform="scale(.85) translate(-30 -28)" d="${thumb}"/>`,
  );
