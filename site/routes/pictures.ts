import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { address } from '../data/address.ts';
import { animate } from '../pictures/animation.ts';
import { drawFace } from '../pictures/faces.ts';
import { drawLogo, drawScene, drawWordmark, scenes } from '../pictures/scenes.ts';
import { Content, Refusal, type Routes } from '../server/route.ts';

const hash = (...parts: (string | Uint8Array)[]) =>
  parts.reduce((sum, part) => sum.update(part), createHash('sha256')).digest('hex');

/** Drawn once for all sites on this machine, until the drawing itself changes. */
const drawn = join(
  'node_modules/.cache/pictures',
  hash(...readdirSync('site/pictures').map((file) => readFileSync(join('site/pictures', file)))),
);
mkdirSync(drawn, { recursive: true });

/** The same key always stands for the same picture. */
function keep(key: string, draw: () => Uint8Array) {
  const file = join(drawn, hash(key));
  if (existsSync(file)) return readFileSync(file);
  const picture = draw();
  // Another site may read it at any moment.
  const unfinished = `${file}-${process.pid}`;
  writeFileSync(unfinished, picture);
  renameSync(unfinished, file);
  return picture;
}

const sceneNames = Object.keys(scenes);

/** A picture for the top of a profile, a group or a forum. */
export const wideScene = (id: number, width: number) =>
  `${address}/pictures/${sceneNames[id % sceneNames.length]}-${id}-wide.png?width=${width}`;

const isScene = (name: string): name is keyof typeof scenes => name in scenes;

/** Pictures for everything in the community: "face-12.png", "tomato-4.png", or wide ones as in "hills-7-wide.png". */
export const pictures: Routes = {
  'GET /pictures/garden.mp4': () => new Content('video/mp4', readFileSync('site/pictures/garden.mp4')),
  'GET /pictures/:name': ({ db, params, query }) => {
    const [name = '', number, shape] = params.name.replace('.png', '').split('-');
    const id = Number(number);
    const width = Math.min(Number(query.width) || 300, 1200);
    const look = db.members.find((member) => member.id === id)?.look ?? '';
    const draw = () => {
      if (name === 'face') return drawFace(look, id, width);
      if (name === 'logo') return drawLogo(width);
      if (name === 'wordmark') return drawWordmark(width);
      if (!isScene(name)) throw new Refusal(404, 'rest_no_picture', 'There is no such picture.');
      const frame = (step: number) =>
        drawScene(name, id + step, width, Math.round(width * (shape === 'wide' ? 0.4 : shape === 'square' ? 1 : 0.75)));
      return query.moving ? animate([frame(0), frame(1)]) : frame(0);
    };
    return new Content('image/png', keep([params.name, width, query.moving, look].join(), draw));
  },
};
