/** Colours of a block's top, left and right sides. */
export type Shades = readonly [top: string, left: string, right: string];

type Triple = readonly [number, number, number];

export type Isometric = ReturnType<typeof isometric>;

/**
 * Returns functions that draw objects in isometric projection. On the ground, x points to the lower right and
 * y to the lower left. z points up. The light comes from the left. Objects in front must be drawn last.
 */
export function isometric(originX: number, originY: number, scale: number) {
  const spot = (x: number, y: number, z: number): [number, number] => [
    originX + (x - y) * Math.cos(Math.PI / 6) * scale,
    originY + ((x + y) / 2 - z) * scale,
  ];
  const at = (x: number, y: number, z = 0) => spot(x, y, z).map(print).join(' ');
  const plane = (axes: string) => (x: number, y: number, z: number, content: string) =>
    `<g transform="translate(${at(x, y, z)}) scale(${scale}) matrix(${axes} 0 0)">${content}</g>`;
  const floor = plane('.866 .5 -.866 .5');

  return {
    at,
    scale,
    /** Projects a drawing onto a horizontal surface at the height z. Its axes are the ground's x and y. */
    floor,
    /** Projects a drawing onto a wall that faces left. Its axes are the ground's x, and down. */
    leftWall: plane('.866 .5 0 1'),
    /** Projects a drawing onto a wall that faces right. Its axes are the ground's y, and down. */
    rightWall: plane('-.866 .5 0 1'),

    /** Draws the shadow of an object that stands on the ground. */
    shadow(x: number, y: number, width: number, depth: number, radius = 2): string {
      const size = `width="${width + 1.8}" height="${depth + 1.8}" rx="${radius}"`;
      return floor(x - 0.4, y - 1.4, 0, `<rect ${size} fill="#08306F" opacity=".24"/>`);
    },

    /** `radius` rounds the vertical edges. */
    block([x, y, z]: Triple, [width, depth, height]: Triple, [roof, left, right]: Shades, radius = 0.01) {
      const [xEnd, yEnd, zEnd] = [x + width, y + depth, z + height];
      // In this projection, a circle on the ground is an ellipse.
      const [rx, ry] = [radius * Math.sqrt(1.5) * scale, radius * Math.SQRT1_2 * scale];
      const arc = (sweep: 0 | 1) => `A${print(rx)} ${print(ry)} 0 0 ${sweep} `;
      const top = [
        `M${at(x + radius, y, zEnd)}L${at(xEnd - radius, y, zEnd)}${arc(1)}${at(xEnd, y + radius, zEnd)}`,
        `L${at(xEnd, yEnd - radius, zEnd)}${arc(1)}${at(xEnd - radius, yEnd, zEnd)}`,
        `L${at(x + radius, yEnd, zEnd)}${arc(1)}${at(x, yEnd - radius, zEnd)}`,
        `L${at(x, y + radius, zEnd)}${arc(1)}${at(x + radius, y, zEnd)}z`,
      ].join('');
      // Both walls are drawn as one shape, from the leftmost to the rightmost point of the top. The colour
      // changes at the front edge.
      const [leftX, leftY] = spot(x + radius, yEnd - radius, zEnd);
      const [rightX, rightY] = spot(xEnd - radius, y + radius, zEnd);
      const walls = [
        `M${print(leftX - rx)} ${print(leftY)}v${print(height * scale)}${arc(0)}${at(x + radius, yEnd, z)}`,
        `L${at(xEnd - radius, yEnd, z)}${arc(0)}${at(xEnd, yEnd - radius, z)}`,
        `L${at(xEnd, y + radius, z)}${arc(0)}${print(rightX + rx)} ${print(rightY + height * scale)}`,
        `V${print(rightY)}z`,
      ].join('');
      const [edge] = spot(xEnd - radius, yEnd - radius, 0);
      const ends = `x1="${print(edge - rx)}" x2="${print(edge + rx)}"`;
      const id = `edge_${print(edge)}_${print(rx)}_${left.slice(1)}`;
      return `
<linearGradient id="${id}" gradientUnits="userSpaceOnUse" ${ends}><stop stop-color="${left}"/><stop offset="1" stop-color="${right}"/></linearGradient>
<path fill="url(#${id})" d="${walls}"/><path fill="${roof}" d="${top}"/>`;
    },
  };
}

const print = (value: number) => `${Math.round(value * 10) / 10}`;
