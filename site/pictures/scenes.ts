/*
 * Draws seeded scenes, the community's sign and its wordmark as PNG bytes. drawScene hands a new
 * canvas and one dice to the scene asked for, which paints from back to front. Each roll moves the
 * dice on, so adding, dropping or reordering one changes what is rolled after it for the same
 * seed. Widths are on a field of 100 and most heights are shares of canvas.bottom, which lets
 * scenes fit other proportions. The sign and the wordmark use no dice.
 */
import {
  below,
  both,
  box,
  Canvas,
  either,
  ellipse,
  line,
  ring,
  shade,
  turned,
  without,
  type Paint,
  type Shape,
} from './canvas.ts';

/** Numbers between two bounds that look thrown but are always the same for a seed. */
function dice(seed: number) {
  // The multiplication sets neighbouring seeds far apart, and Math.imul keeps the state within 32
  // bits.
  let state = Math.imul(seed, 0x9e3779b1);
  return (from: number, to: number) => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    // The shift by 0 makes the number unsigned; a negative one would land below the lower bound.
    // The lower bound can come up, the upper one cannot.
    return from + ((mixed ^ (mixed >>> 14)) >>> 0) * ((to - from) / 2 ** 32);
  };
}
type Dice = ReturnType<typeof dice>;

const skies: Paint[] = [
  ['#9fd3ec', '#eef7ee'],
  ['#bfe0f2', '#fdf3dc'],
  ['#8fc7d9', '#f7ecd2'],
  ['#c9d9ef', '#fbe5da'],
];
const greens = ['#6fa95c', '#5b9a63', '#7fb069', '#4f8f5b', '#8ab84f'];
const bright = ['#e4572e', '#f3a712', '#e6647f', '#a36bbf', '#f2c14e', '#ffffff'];
/**
 * The roll stays below the list's length, so the index is always valid for a list that isn't
 * empty: 2.7 of 4 takes the third value. It uses up one roll.
 */
const pick = <Value>(roll: Dice, values: Value[]) => values[Math.floor(roll(0, values.length))]!;

/**
 * The length is half a wave, so 30 repeats every 60. As y grows downwards, a positive height times
 * sine lies lower in the picture.
 */
const wave = (level: number, height: number, length: number, shift: number) => (x: number) =>
  level + height * Math.sin((x / length) * Math.PI + shift);

/**
 * The default sky takes a roll before the sun does, so passing a paint would shift the rolls that
 * follow.
 */
function sky(canvas: Canvas, roll: Dice, paint: Paint = pick(roll, skies)) {
  canvas.fill(paint);
  const x = roll(15, 85);
  const y = canvas.bottom * roll(0.15, 0.32);
  canvas.paint(ellipse(x, y, 13), '#fff3c4', 0.35, 6);
  canvas.paint(ellipse(x, y, 6.5), '#fff1b8');
  for (let at = 0; at < 3; at++) {
    const [left, top, size] = [roll(0, 90), canvas.bottom * roll(0.06, 0.35), roll(3, 6)];
    const puffs = [0, 1, 2, 3].map((nth) =>
      ellipse(left + nth * size, top - (nth % 3 ? size * 0.35 : 0), size, size * 0.62),
    );
    // The puffs are joined into one shape first; painted one by one, they would be denser where
    // they overlap.
    canvas.paint(either(...puffs), '#ffffff', 0.75);
  }
}

/**
 * The foot is where the tree meets the ground, and the trunk goes slightly below it. The crown
 * reaches 1.5 times the size above it: size 8 stands 12 high.
 */
function tree(canvas: Canvas, x: number, foot: number, size: number, green: string) {
  canvas.paint(box(x - size * 0.07, foot - size * 0.7, size * 0.14, size * 0.72), '#7a5638');
  canvas.paint(ellipse(x, foot - size, size * 0.42, size * 0.5), green);
  canvas.paint(ellipse(x - size * 0.12, foot - size * 1.12, size * 0.25, size * 0.28), shade(green, 0.18));
}

/** A leaf that grows from a point, to the right when its angle is 0. */
const leaf = (x: number, y: number, length: number, angle: number): Shape => {
  // The leaf is where two circles overlap, one shifted up and one down. It starts almost exactly
  // at x, ends at about 0.9 of the length and is 0.56 of it thick. Positive angles turn it
  // clockwise, so -90 points up.
  const middle = x + length * 0.45;
  const halves = [-1, 1].map((side) => ellipse(middle, y + side * length * 0.22, length * 0.5));
  return turned(both(...halves), angle, x, y);
};

function hills(canvas: Canvas, roll: Dice) {
  sky(canvas, roll);
  const { bottom } = canvas;
  const green = pick(roll, greens);
  // Farther hills come first and are paler, by 0.42, 0.21 and 0. They carry 0, 2 and 4 trees,
  // larger on the nearest hill.
  for (const [at, level] of [0.5, 0.62, 0.76].entries()) {
    const curve = wave(bottom * level, roll(3, 7), roll(30, 60), roll(0, 6));
    const color = shade(green, 0.42 - at * 0.21);
    canvas.paint(below(curve), [shade(color, 0.08), shade(color, -0.12)]);
    for (let nth = 0; nth < at * 2; nth++) {
      const x = roll(4, 96);
      // The foot is sunk 1.5 into the hill so that no trunk floats above a slope.
      tree(canvas, x, curve(x) + 1.5, roll(5, 8) * (0.6 + at * 0.4), shade(green, roll(-0.3, -0.05)));
    }
  }
  const [x, foot] = [roll(20, 75), bottom * 0.77];
  canvas.paint(box(x, foot - 8, 13, 9), '#fbf3e4');
  // The roof is a square turned on its corner and cut off where the wall begins, which leaves the
  // upper corner.
  canvas.paint(
    both(turned(box(x - 2, foot - 15.5, 12.5, 12.5), 45, x + 6.5, foot - 8), box(0, 0, 100, foot - 8)),
    '#c8553d',
  );
  canvas.paint(box(x + 5, foot - 5, 3.2, 6), '#7a5638');
}

function field(canvas: Canvas, roll: Dice) {
  sky(canvas, roll);
  const horizon = canvas.bottom * roll(0.4, 0.5);
  const green = pick(roll, greens);
  canvas.paint(below(wave(horizon - 3, 3, 34, roll(0, 6))), shade(green, 0.35));
  canvas.paint(box(-1, horizon, 102, 100), ['#8a6246', '#6b4a35']);
  const vanish = roll(30, 70);
  // The rows run from near the vanishing point to feet 17 apart. The outermost feet lie far
  // outside the picture, so the fan also fills the sides near the horizon.
  for (let row = -7; row <= 7; row++) {
    const foot = vanish + row * 17;
    for (let nth = 0; nth < 9; nth++) {
      // The power crowds the plants towards the horizon: halfway through the row, near is only
      // 0.29. Going from far to near lets the closer plants cover those behind.
      const near = (nth / 8) ** 1.8;
      const [x, y] = [vanish + (foot - vanish) * (0.1 + near * 0.95), horizon + 2 + near * (canvas.bottom - horizon)];
      const size = 0.9 + near * 6;
      // Left of the middle the remainder can be negative, as -7 % 3 is -1, which gives shades
      // darker than -0.05.
      const color = shade(green, ((row + nth) % 3) * 0.08 - 0.05);
      canvas.paint(either(ellipse(x, y, size, size * 0.62), ellipse(x, y - size * 0.5, size * 0.6, size * 0.5)), color);
    }
  }
}

/**
 * Paints wall and table, then returns the height of the table's far edge, from which the callers
 * place their things. It must run first, as it fills the whole canvas.
 */
function still(canvas: Canvas, roll: Dice) {
  const wall = pick(roll, ['#f6e3c5', '#dcebdc', '#f3d6cb', '#d5e5ee']);
  canvas.fill([shade(wall, 0.3), wall]);
  const table = canvas.bottom * 0.72;
  canvas.paint(box(-1, table, 102, 100), ['#b98a5e', '#94683f']);
  canvas.paint(box(-1, table, 102, 1.2), '#d8ac7d');
  return table;
}

function tomato(canvas: Canvas, roll: Dice) {
  const table = still(canvas, roll);
  // The middle place comes last, so its tomato, larger and 7 lower, lies in front of the other
  // two.
  const places = [26, 72, 49].map((x) => x + roll(-4, 4));
  for (const [at, x] of places.entries()) {
    const size = roll(13, 17) + (at === 2 ? 3 : 0);
    const y = table - size * 0.55 + at * 3.5;
    const red = pick(roll, ['#e0432f', '#d9372b', '#ee7b30', '#e9a52b']);
    canvas.paint(ellipse(x, y + size * 0.82, size, 2.6), '#5a3a20', 0.3, 3);
    canvas.paint(ellipse(x, y, size, size * 0.86), red);
    canvas.paint(ellipse(x - size * 0.35, y - size * 0.3, size * 0.3, size * 0.2), '#ffffff', 0.35, 3);
    const top = y - size * 0.72;
    canvas.paint(either(...[0, 72, 144, 216, 288].map((angle) => leaf(x, top, 9, angle))), '#3f7d3a');
    canvas.paint(line(x, top, x + 1.5, top - 5, 1.6), '#356b31');
  }
}

function jar(canvas: Canvas, roll: Dice) {
  const table = still(canvas, roll);
  for (const x of [12, 39, 66]) {
    const inside = pick(roll, ['#c8392b', '#e59a2f', '#7a9c3a', '#8d3f5e', '#d8b13a']);
    const top = table - roll(30, 40);
    canvas.paint(box(x, top, 22, table - top + 5, 5), '#ffffff', 0.55);
    // The filling stays 1.6 inside the glass at the sides and 1.8 at the bottom, and starts 6
    // below the top, so a rim of glass shows.
    canvas.paint(box(x + 1.6, top + 6, 18.8, table - top - 2.8, 4), [shade(inside, 0.12), inside]);
    for (let nth = 0; nth < 9; nth++) {
      canvas.paint(
        ellipse(x + roll(5, 17), top + roll(11, table - top - 1), roll(1.2, 2.6)),
        shade(inside, roll(0.1, 0.4)),
      );
    }
    canvas.paint(box(x - 0.5, top - 4, 23, 6.5, 1.5), '#d9d4c6');
    canvas.paint(box(x + 4, top + 14, 14, 10, 1), '#fffaf0');
    canvas.paint(
      either(line(x + 6, top + 18, x + 16, top + 18, 0.7), line(x + 6, top + 20.5, x + 13, top + 20.5, 0.7)),
      '#6b5a48',
    );
  }
}

function flower(canvas: Canvas, roll: Dice) {
  const back = pick(roll, ['#dff0df', '#fdeed0', '#e6e3f4', '#f9ded6']);
  canvas.fill([shade(back, 0.4), back]);
  const { bottom } = canvas;
  for (let at = 0; at < 7; at++) {
    const [x, y, size] = [8 + at * 14 + roll(-4, 4), bottom * roll(0.22, 0.62), roll(4.5, 8)];
    const green = pick(roll, greens);
    canvas.paint(line(x, y, x + roll(-4, 4), bottom + 2, 1.3), shade(green, -0.15));
    // 208 is the mirror image of -28, so one leaf points up to the right and the other up to the
    // left.
    canvas.paint(either(leaf(x, y + size * 2.9, size * 1.6, -28), leaf(x, y + size * 3.7, size * 1.6, 208)), green);
    const color = pick(roll, bright);
    // Gives 5 to 8 petals, spread evenly below: 5 of them stand 72 degrees apart.
    const petals = 5 + Math.floor(roll(0, 4));
    const around = [...Array(petals)].map((_, nth) =>
      turned(ellipse(x + size * 0.75, y, size * 0.62, size * 0.4), (nth * 360) / petals, x, y),
    );
    canvas.paint(either(...around), color);
    canvas.paint(ellipse(x, y, size * 0.36), color === '#ffffff' ? '#f2b233' : '#5a3b1d');
  }
}

function greenhouse(canvas: Canvas, roll: Dice) {
  sky(canvas, roll);
  const { bottom } = canvas;
  const ground = bottom * 0.78;
  const green = pick(roll, greens);
  canvas.paint(below(wave(ground - 8, 4, 40, roll(0, 6))), shade(green, 0.3));
  canvas.paint(box(-1, ground, 102, 100), [green, shade(green, -0.2)]);
  const [left, width, eaves] = [roll(12, 24), 58, ground - bottom * 0.3];
  // The turned square reaches about 30 to each side of the middle, 1 past the walls, and the box
  // keeps only the half above the eaves.
  const roof = both(
    turned(box(left + width / 2 - 21.2, eaves - 21.2, 42.4, 42.4), 45, left + width / 2, eaves),
    box(0, 0, 100, eaves + 0.1),
  );
  const body = either(box(left, eaves, width, ground - eaves + 2), roof);
  for (let at = 0; at < 8; at++) {
    const x = left + 5 + at * 7;
    canvas.paint(ellipse(x, ground - roll(3, 9), 4, roll(5, 11)), shade(pick(roll, greens), -0.1));
    canvas.paint(ellipse(x + roll(-2, 2), ground - roll(5, 13), 1.5), pick(roll, bright));
  }
  // The pane goes over the plants, so they show through it paler than those outside would.
  canvas.paint(body, '#eaf7f6', 0.45);
  const bars = [0, 1, 2, 3, 4, 5, 6].map((at) =>
    box(left + (at * width) / 6 - 0.5, eaves - 21, 1, ground - eaves + 23),
  );
  // The bars are taller than the house under the slopes of the roof, so they are clipped to its
  // outline.
  canvas.paint(either(ring(body, 1.3), both(either(...bars), body), box(left, eaves - 0.5, width, 1)), '#ffffff');
}

function sunset(canvas: Canvas, roll: Dice) {
  canvas.fill(
    pick<Paint>(roll, [
      ['#5c5b8f', '#f6a46b'],
      ['#7b5a86', '#f8b878'],
      ['#3f6d8c', '#f4b183'],
    ]),
  );
  const { bottom } = canvas;
  canvas.paint(ellipse(roll(30, 70), bottom * 0.62, 12), '#ffe3a3');
  for (const [at, level] of [0.64, 0.74, 0.86].entries()) {
    canvas.paint(below(wave(bottom * level, roll(2, 5), roll(28, 60), roll(0, 6))), shade('#4d3c56', -0.2 * at));
  }
  for (let x = 6; x < 100; x += 15) {
    const top = bottom * roll(0.5, 0.58);
    // Two poles lean together at the top, and the leaves below climb down them, each turned 75
    // degrees further than the last.
    canvas.paint(either(line(x - 3, bottom, x, top, 0.9), line(x + 3, bottom, x, top, 0.9)), '#2a2032');
    for (let nth = 0; nth < 6; nth++) canvas.paint(leaf(x, top + 4 + nth * 5, 5, nth * 75), '#35283c');
  }
}

function leaves(canvas: Canvas, roll: Dice) {
  const base = pick(roll, ['#2f6b46', '#3d7a4a', '#2c6a5f']);
  canvas.fill([shade(base, -0.2), shade(base, -0.45)]);
  for (let at = 0; at < 26; at++) {
    const [x, y, length, angle] = [roll(-5, 100), roll(-5, canvas.bottom + 5), roll(16, 32), roll(0, 360)];
    // Leaves get lighter as they pile up, from -0.35 for the first to about 0.07 for the last,
    // which gives depth.
    const color = shade(pick(roll, greens), at / 60 - 0.35);
    // Each shadow is painted just before its own leaf, so it falls on the leaves already there.
    canvas.paint(leaf(x + 0.8, y + 1.4, length, angle), '#10261a', 0.3, 3);
    canvas.paint(leaf(x, y, length, angle), color);
    canvas.paint(turned(line(x, y, x + length * 0.8, y, 0.6), angle, x, y), shade(color, 0.3));
  }
  for (let at = 0; at < 7; at++)
    canvas.paint(ellipse(roll(5, 95), roll(5, canvas.bottom - 5), roll(0.8, 1.6)), '#e9fbff', 0.8);
}

function pots(canvas: Canvas, roll: Dice) {
  const table = still(canvas, roll);
  for (const x of [18, 50, 82]) {
    const [height, width] = [roll(15, 22), roll(19, 24)];
    const clay = pick(roll, ['#c46b43', '#b9573a', '#8a9aa5', '#d8a657', '#5f8f8a']);
    const top = table + 4 - height;
    const green = pick(roll, greens);
    // The nine leaves fan out over the pot from -168 to -12 degrees, from nearly flat left to
    // nearly flat right.
    for (let nth = 0; nth < 9; nth++)
      canvas.paint(leaf(x, top + 2, roll(15, 27), -168 + nth * 19.5), shade(green, (nth % 3) * 0.12 - 0.1));
    // This roll is taken for each pot, and about six in ten get flowers.
    if (roll(0, 1) > 0.4)
      for (let nth = 0; nth < 4; nth++)
        canvas.paint(ellipse(x + roll(-11, 11), top - roll(8, 20), 2.2), pick(roll, bright));
    // The ellipse's middle lies above the rim, so the pot narrows downwards, to about half its
    // width at a height of 20. Painted after the leaves, it hides where they start.
    canvas.paint(both(ellipse(x, top - 4, width * 0.5, height + 8), box(0, top, 100, height)), [
      shade(clay, 0.1),
      shade(clay, -0.15),
    ]);
    canvas.paint(box(x - width * 0.54, top - 1.5, width * 1.08, 4.5, 1.2), shade(clay, 0.12));
  }
}

function night(canvas: Canvas, roll: Dice) {
  canvas.fill(['#16233f', '#3c5a76']);
  const { bottom } = canvas;
  for (let at = 0; at < 45; at++)
    canvas.paint(ellipse(roll(0, 100), roll(0, bottom * 0.6), roll(0.15, 0.45)), '#ffffff', 0.9);
  const [x, y] = [roll(20, 80), bottom * 0.24];
  // The second circle bites into the upper right and leaves a crescent.
  canvas.paint(without(ellipse(x, y, 7), ellipse(x + 3.5, y - 2, 6)), '#fff2c9');
  canvas.paint(below(wave(bottom * 0.68, 5, 45, roll(0, 6))), '#22384a');
  canvas.paint(below(wave(bottom * 0.8, 3, 38, roll(0, 6))), '#e6eef4');
  for (let at = 0; at < 4; at++) tree(canvas, roll(5, 95), bottom * roll(0.78, 0.86), roll(9, 14), '#2f5148');
}

/**
 * The keys are the names drawScene accepts. The scene called leaf is the function leaves, since
 * leaf is already the single shape.
 */
export const scenes = { hills, field, tomato, jar, flower, greenhouse, sunset, leaf: leaves, pots, night };

export function drawScene(name: keyof typeof scenes, seed: number, width: number, height: number) {
  const canvas = new Canvas(width, height);
  scenes[name](canvas, dice(seed));
  return canvas.toPng();
}

/** The community's sign: a seedling on a hill. */
export function drawLogo(size: number) {
  const canvas = new Canvas(size, size);
  const sign = box(0, 0, 100, 100, 24);
  canvas.paint(sign, ['#3d9160', '#26693f']);
  // Clipping the hill to the sign keeps the rounded corners transparent.
  canvas.paint(both(sign, ellipse(50, 118, 58)), '#1d5532');
  canvas.paint(line(50, 44, 50, 72, 5), '#f4f6e8');
  canvas.paint(leaf(49, 46, 38, -38), '#f4f6e8');
  canvas.paint(leaf(51, 56, 32, 212), '#cfe6b8');
  return canvas.toPng();
}

/** The community's name in round letters. */
export function drawWordmark(width: number) {
  const canvas = new Canvas(width, Math.round(width * 0.28));
  const middle = canvas.bottom / 2;
  const [size, pen] = [6.4, 3];
  // A ring spreads the pen evenly to both sides of its radius, as a line does, so a stem 6.4 from
  // a bowl's middle runs along its edge.
  const bowl = (x: number) => ring(ellipse(x, middle, size), pen);
  const stem = (x: number, from = -size) => line(x, middle + from, x, middle + size, pen);
  // Keeps the upper half of a bowl, which makes the arches of r and n.
  const upper = box(0, 0, 100, middle);
  // o r v a n e
  const letters = [
    bowl(10),
    either(stem(21.5), both(bowl(27.9), upper, box(0, 0, 31, 100))),
    either(line(33, middle - size, 38.5, middle + size, pen), line(38.5, middle + size, 44, middle - size, pen)),
    either(bowl(53), stem(59.4)),
    either(stem(66), both(bowl(72.4), upper), stem(78.8, 0)),
    either(without(bowl(90), box(90, middle, 12, 4)), line(90 - size, middle, 90 + size, middle, pen * 0.9)),
  ];
  canvas.paint(either(...letters), '#2f7d4f');
  return canvas.toPng();
}
