/*
 * Draws portraits as PNG bytes from a few words and a seed. The words choose skin, hair and what
 * is worn, while the seed settles wall, clothes, smile and parting, so the same arguments give the
 * same face. drawFace paints from back to front on one canvas, and each layer covers those before
 * it, so the order of the paint calls is part of the picture. An empty look goes to drawFigure
 * instead.
 */
import { below, both, box, Canvas, either, ellipse, line, ring, shade, turned, without, type Shape } from './canvas.ts';

const skins = ['#f6d3bd', '#eebd98', '#dba078', '#bd7f52', '#8f5a38', '#653c26'];
const hairs = {
  black: '#25201f',
  brown: '#5d3a24',
  chestnut: '#8a4b28',
  blond: '#dfb362',
  red: '#b8532a',
  grey: '#a9a8a4',
  white: '#e8e6df',
};
const walls = ['#cfe3c4', '#fbe2b0', '#f9cfc0', '#c6dcec', '#e3d3ee', '#d7e8d9', '#f5dcc9', '#cde3e0'];
const clothes = ['#2f7d4f', '#3b6ea5', '#c8553d', '#e0a030', '#6b5b95', '#4a5a52', '#b5556b', '#2b7a78'];

/**
 * A portrait from a few words: the skin from 1, light, to 6, dark; the hair's colour and cut; then what they wear.
 * As in "2 red bun glasses" or "4 black short beard hat".
 */
export function drawFace(look: string, seed: number, size: number) {
  // "4 black short beard hat" gives tone 4, colour black, cut short, and the rest in wears. An
  // unknown tone falls back to the second skin and an unknown colour to brown; a cut without a
  // shape below leaves the hair out.
  const [tone, colour, cut, ...wears] = look.split(' ') as [string, keyof typeof hairs, string, ...string[]];
  const skin = skins[Number(tone) - 1] ?? skins[1]!;
  const hair = hairs[colour] ?? hairs.brown;
  const wall = walls[seed % walls.length]!;
  // The seed must be a whole number from 0 up, or the index finds nothing. Seed 9 takes wall 1
  // and, as 45 % 8 is 5, cloth 5.
  const cloth = clothes[(seed * 5) % clothes.length]!;
  const canvas = new Canvas(size, size, 1.12);
  if (!look) return drawFigure(canvas);

  canvas.fill([shade(wall, 0.35), wall]);
  canvas.paint(ellipse(78, 16, 30), '#ffffff', 0.25);

  const head = ellipse(50, 44, 19.5, 23.5);
  const behind: Record<string, Shape> = {
    long: box(26, 26, 48, 58, 22),
    bob: box(26, 22, 48, 46, 20),
    ponytail: turned(ellipse(69, 52, 9, 24), -16, 69, 34),
    bun: ellipse(50, 13.5, 10),
    curly: either(
      ...[...Array(9)].map((_, at) =>
        ellipse(50 + 24 * Math.cos(at * 0.52 - 0.52 + Math.PI), 38 - 17 * Math.sin(at * 0.39), 11),
      ),
    ),
    afro: ellipse(50, 33, 30, 27),
  };
  // Painted before shoulders, neck and head, so that those cover its middle. Cuts such as short or
  // spiky have nothing behind the head.
  if (behind[cut]) canvas.paint(behind[cut], shade(hair, -0.18));

  // Shoulders, collar and neck.
  canvas.paint(ellipse(50, 105, 41, 30), cloth);
  canvas.paint(ellipse(50, 76, 13, 9), shade(cloth, -0.16));
  canvas.paint(box(42, 58, 16, 20, 7), shade(skin, -0.13));
  canvas.paint(either(ellipse(30.5, 47, 4, 5.5), ellipse(69.5, 47, 4, 5.5)), shade(skin, -0.08));
  canvas.paint(head, skin);

  const isBearded = wears.includes('beard');
  if (isBearded) {
    // The beard's upper edge is at 50 in the middle and rises to 45.2 at 18 to either side. Its
    // ellipse is a little larger than the head, so no skin shows around the chin.
    const jaw = both(
      ellipse(50, 46, 20.2, 25),
      below((x) => 50 + ((x - 50) / 9) ** 2 * -1.2),
    );
    canvas.paint(without(jaw, ellipse(50, 55, 6.5, 2.6)), shade(hair, -0.05));
  }

  // Eyes, brows, nose, cheeks and a smile.
  canvas.paint(either(ellipse(34.5, 52, 4.5, 3.2), ellipse(65.5, 52, 4.5, 3.2)), '#e8674f', 0.16, 4);
  for (const side of [-1, 1]) {
    const x = 50 + side * 8.2;
    canvas.paint(ellipse(x, 44.5, 2.1, 2.6), '#2b2320');
    canvas.paint(ellipse(x + 0.7, 43.6, 0.7), '#ffffff');
    // Multiplying by side mirrors the tilt, so the outer end of both brows hangs lower.
    canvas.paint(turned(line(x - 3.2, 38.6, x + 3.2, 38.6, 1.5), side * 7, x, 38.6), shade(hair, -0.25));
  }
  canvas.paint(line(50, 46, 51, 51, 1.6), shade(skin, -0.17));
  const smile = 4 + (seed % 3);
  // The box cuts the ellipse off above 55, leaving its lower part as the smile.
  canvas.paint(without(ellipse(50, 54, smile + 1.5, 5), box(30, 40, 40, 15)), seed % 2 ? '#ffffff' : '#a8433b');

  // The cut-out moves 7 left, nowhere or 7 right with the seed, which shifts the parting.
  const fringe = without(ellipse(50, 38, 21.2, 22.5), ellipse(50 + ((seed % 3) - 1) * 7, 50, 21, 20));
  const top: Record<string, Shape> = {
    short: fringe,
    long: fringe,
    bob: without(ellipse(50, 38, 21.5, 23), box(31, 34, 38, 40, 8)),
    ponytail: fringe,
    bun: fringe,
    curly: either(...[...Array(7)].map((_, at) => ellipse(31 + at * 6.3, 26 - 7 * Math.sin((at / 6) * Math.PI), 7))),
    afro: without(ellipse(50, 34, 24, 19), ellipse(50, 50, 20, 20)),
    spiky: either(
      without(ellipse(50, 37, 20.8, 21.5), ellipse(50, 51, 22, 21)),
      ...[...Array(7)].map((_, at) => turned(ellipse(50, 21, 3.6, 9), (at - 3) * 14, 50, 44)),
    ),
    balding: either(ellipse(30.5, 38, 3.6, 9), ellipse(69.5, 38, 3.6, 9)),
  };
  if (top[cut]) canvas.paint(top[cut], hair);

  if (cut === 'scarf') {
    // This never picks the colour of the clothes: the two products differ by 2 * seed - 1, which
    // is odd and so no multiple of 8. Seed 3 gives cloth 7 and scarf 2.
    const scarf = clothes[(seed * 3 + 1) % clothes.length]!;
    canvas.paint(without(either(ellipse(50, 42, 27, 31), ellipse(50, 80, 27, 18)), ellipse(50, 46, 17.5, 21)), scarf);
    canvas.paint(both(ring(ellipse(50, 46, 18.5, 22), 1.2), ellipse(50, 42, 27, 31)), shade(scarf, -0.2));
  }
  if (wears.includes('glasses')) {
    const lenses = either(ellipse(41.5, 45, 6.4, 6), ellipse(58.5, 45, 6.4, 6));
    canvas.paint(lenses, '#ffffff', 0.22);
    canvas.paint(either(ring(lenses, 1.3), line(48, 44, 52, 44, 1.3)), '#3a3431');
  }
  if (wears.includes('hat')) {
    canvas.paint(both(ellipse(50, 24, 21, 20), box(0, 0, 100, 28)), '#e3bd74');
    canvas.paint(box(29, 22, 42, 6), '#b5553a');
    // The brim comes last to cover the lower edge of crown and band.
    canvas.paint(ellipse(50, 28.5, 37, 6), ['#efd08c', '#cfa65b']);
  }
  if (wears.includes('cap')) {
    canvas.paint(both(ellipse(50, 32, 21.5, 21), box(0, 0, 100, 29)), shade(cloth, 0.1));
    canvas.paint(box(44, 25.5, 36, 5, 2.5), shade(cloth, -0.15));
  }
  return canvas.toPng();
}

/** Someone who has not shown their face yet. */
function drawFigure(canvas: Canvas) {
  canvas.fill(['#e6ebe3', '#d3dccf']);
  canvas.paint(either(ellipse(50, 40, 17, 19), ellipse(50, 102, 36, 34)), '#a9b7a3');
  return canvas.toPng();
}
