/**
 * Makes the six icon fonts, their list of glyphs and two pictures from `drawings.ts`. After a change there, in this
 * folder:
 *
 *     npm exec --package=canvaskit-wasm@0.42.0 --package=svg2ttf@6.1.0 -- sh -c \
 *       'NODE_PATH=$(dirname $(dirname $(which svg2ttf))) node build.mjs'
 */
import { writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { drawings } from './drawings.ts';

const require = createRequire(import.meta.url);
const canvasKit = await require('canvaskit-wasm')();
const svg2ttf = require('svg2ttf');
const svgpath = require('svgpath');

const GRID = 24;
const UNITS = 1024;
const DESCENT = 128;
const PEN = 1.8;
/** How much of a frame its sign takes. */
const INSIDE = 0.57;
const INNER_PEN = 1.45;
const FIRST_CODE = 0xe000;

const { Path, PathOp, StrokeCap, StrokeJoin } = canvasKit;
const nothing = Path.MakeFromSVGString('');

const combine =
  (operation) =>
  (first, ...others) =>
    others.reduce((shape, other) => Path.MakeFromOp(shape, other, operation), first);
const add = combine(PathOp.Union);
const cut = combine(PathOp.Difference);
const area = (path) => add(nothing, Path.MakeFromSVGString(path));
const stroke = (path, width) =>
  path
    ? add(
        nothing,
        Path.MakeFromSVGString(path).makeStroked({ width, cap: StrokeCap.Round, join: StrokeJoin.Round, precision: 4 }),
      )
    : nothing;

/** Closed shapes one by one: where two overlap, both are filled. */
const bodies = (path = '') => add(nothing, ...(path.match(/M[^M]+/g) ?? []).map(area));

/**
 * What meets the body's line is drawn a hair thinner than it: where two edges would run along each other, Skia loses
 * shapes.
 */
const looks = {
  lined: ({ body, detail, line, dots }, pen) =>
    add(stroke(body, pen), stroke(line, pen - 0.01), stroke(detail, pen - 0.02), bodies(dots)),
  filled: ({ body, detail, line, dots }, pen) =>
    body
      ? cut(add(bodies(body), stroke(body, pen), stroke(line, pen)), stroke(detail, pen * 0.9), bodies(dots))
      : add(stroke(line, pen), stroke(detail, pen), bodies(dots)),
};

const draw = (drawing, look, pen = PEN) => {
  const { badge, slash } = drawing;
  const room = pen * 2.6;
  let shape = looks[look](drawing, pen);
  if (badge) shape = add(cut(shape, stroke(badge, room), bodies(badge)), stroke(badge, pen));
  if (slash) shape = add(cut(shape, stroke(slash, room)), stroke(slash, pen));
  return shape;
};

const shrink = (path) => path && svgpath(path).translate(-12, -12).scale(INSIDE).translate(12, 12).round(3).toString();

const drawInside = ({ bare, ...drawing }, look) =>
  draw(
    Object.fromEntries(Object.entries(bare ?? drawing).map(([part, path]) => [part, shrink(path)])),
    look,
    INNER_PEN,
  );

const frames = {
  box: 'M7 2.500h10a4.500 4.500 0 0 1 4.500 4.500v10a4.500 4.500 0 0 1-4.500 4.500H7a4.500 4.500 0 0 1-4.500-4.500V7A4.500 4.500 0 0 1 7 2.500z',
  round: 'M2.400 12a9.600 9.600 0 1 0 19.200 0a9.600 9.600 0 1 0-19.200 0z',
};

const filledFrame = (frame) => (drawing) => cut(add(area(frame), stroke(frame, PEN)), drawInside(drawing, 'filled'));
const linedFrame = (frame) => (drawing) => add(stroke(frame, PEN), drawInside(drawing, 'lined'));

const variants = {
  filled: (drawing) => draw(drawing, 'filled'),
  lined: (drawing) => draw(drawing, 'lined'),
  'box-filled': filledFrame(frames.box),
  'box-lined': linedFrame(frames.box),
  'round-filled': filledFrame(frames.round),
  'round-lined': linedFrame(frames.round),
};

const names = Object.keys(drawings).toSorted();
const codes = Object.fromEntries(names.map((name, at) => [name, FIRST_CODE + at]));

/** The closed lines of a shape, each a list of points; a curve's control point is marked. */
const contoursOf = (shape) =>
  (shape.toSVGString().match(/M[^M]+/g) ?? []).map((contour) =>
    [...contour.matchAll(/([MLQ])([^MLQZ]+)/g)].flatMap(([, command, numbers]) => {
      const [x, y, endX, endY] = numbers.trim().split(/[ ,]+/).map(Number);
      return command === 'Q'
        ? [
            { x, y, bends: true },
            { x: endX, y: endY },
          ]
        : [{ x, y }];
    }),
  );

const edgesOf = (contour) => contour.map((point, at) => [point, contour[(at + 1) % contour.length]]);

const turnsRight = (contour) => edgesOf(contour).reduce((sum, [a, b]) => sum + a.x * b.y - b.x * a.y, 0) > 0;

const contains = (contour, { x, y }) =>
  edgesOf(contour).filter(([a, b]) => a.y > y !== b.y > y && x < a.x + ((y - a.y) * (b.x - a.x)) / (b.y - a.y)).length %
    2 ===
  1;

const toPath = ([start, ...points]) =>
  `M${start.x} ${start.y}${points.map(({ x, y, bends }, at) => `${bends ? 'Q' : points[at - 1]?.bends ? ' ' : 'L'}${x} ${y}`).join('')}z`;

/** Fonts fill by the turn of a line, so outlines have to run one way and the holes in them the other. */
const withTurns = (shape) => {
  const contours = contoursOf(shape);
  return contours
    .map((contour) => {
      const isHole = contours.filter((other) => other !== contour && contains(other, contour[0])).length % 2 === 1;
      return toPath(turnsRight(contour) === isHole ? contour.toReversed() : contour);
    })
    .join('');
};

const toFontUnits = (shape) =>
  svgpath(withTurns(shape))
    .scale(UNITS / GRID, -UNITS / GRID)
    .translate(0, UNITS - DESCENT)
    .round(0)
    .toString();

for (const [variant, drawVariant] of Object.entries(variants)) {
  const glyphs = names.map(
    (name) =>
      `<glyph glyph-name="${name}" unicode="&#${codes[name]};" horiz-adv-x="${UNITS}" d="${toFontUnits(drawVariant(drawings[name]))}"/>`,
  );
  const font = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="${variant}" horiz-adv-x="${UNITS}">
<font-face font-family="${variant}" units-per-em="${UNITS}" ascent="${UNITS - DESCENT}" descent="-${DESCENT}"/>
${glyphs.join('\n')}
</font></defs></svg>`;
  // A fixed time, so that the same drawings give the same file.
  writeFileSync(new URL(`${variant}.ttf`, import.meta.url), svg2ttf(font, { ts: 0 }).buffer);
}
writeFileSync(new URL('glyphs.json', import.meta.url), `${JSON.stringify(codes, null, 2)}\n`);

// Two menu icons are pictures, for which custom code may have others of the same size.
const PICTURE_SIZE = 28;
const pictures = { 'ios-groups': drawings.users, 'course-categories': drawings.course };

for (const [name, drawing] of Object.entries(pictures)) {
  for (const [density, suffix] of [
    [1, ''],
    [2, '@2x'],
    [3, '@3x'],
  ]) {
    const side = PICTURE_SIZE * density;
    const surface = canvasKit.MakeSurface(side, side);
    const canvas = surface.getCanvas();
    canvas.scale(side / GRID, side / GRID);
    const paint = new canvasKit.Paint();
    paint.setAntiAlias(true);
    canvas.drawPath(draw(drawing, 'lined'), paint);
    const picture = surface.makeImageSnapshot().encodeToBytes();
    writeFileSync(new URL(`../images/${name}${suffix}.png`, import.meta.url), picture);
  }
}
