import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';

/** Replaces the icons and splash images of a new phone project with the app's icon. Keeps their sizes. */
export async function drawIcons(folder: string): Promise<void> {
  const icon = readFileSync('artwork/vector/icon.svg', 'utf8');
  // Phones that crop the icon themselves need one that fills the corners.
  const square = icon.replace(/ rx="\d+"/, '');
  const draw = (svg: string, size: number) => sharp(Buffer.from(svg), { density: 288 }).resize(size);

  for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    if (!name.endsWith('.png')) continue;
    const file = join(folder, name);
    const { width, height } = await sharp(file).metadata();
    const place = (size: number) => {
      const [left, top] = [Math.floor((width - size) / 2), Math.floor((height - size) / 2)];
      return { left, top, right: width - size - left, bottom: height - size - top };
    };
    let picture = draw(icon, width);
    if (name.includes('AppIcon')) {
      picture = draw(square, width).removeAlpha();
    } else if (name.includes('foreground')) {
      // Normally, Android shows only the inner two thirds. The border appears when the icon is animated.
      const size = Math.round((width * 2) / 3);
      picture = draw(square, size).extend({ ...place(size), extendWith: 'copy' });
    } else if (name.includes('splash')) {
      const size = Math.round(Math.min(width, height) / 4);
      picture = draw(icon, size)
        .flatten({ background: 'white' })
        .extend({ ...place(size), background: 'white' });
    }
    await picture.png().toFile(file);
  }
}
