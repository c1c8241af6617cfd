import { readFileSync } from 'node:fs';
import { isIconFont, measureText } from './native/text.ts';
import { widthInside, type Box, type Laid } from './native/layout.ts';
import { isParagraph, normalName, textOf, type View } from './native/view.ts';
import type { Phone } from './phone.ts';

const glyphs: Record<string, number> = JSON.parse(readFileSync('src/ui/icons/font/glyphs.json', 'utf8'));

/** An icon's drawing leaves a rim of its square free. */
const DRAWN = 0.8;
/** So far a title may be beside the middle. */
const BESIDE = 10;

const isButton = ({ props }: View) => props['accessible'] === true && props['focusable'] === true;
const isHeading = ({ props }: View) => props['role'] === 'heading' || props['accessibilityRole'] === 'header';
const isEmpty = ({ width, height }: Box) => width < 1 || height < 1;

/** It stands beside the box that holds it, wherever that ends. */
const hasNoRoom = ({ view, around }: Laid) =>
  view.props['position'] !== 'absolute' && around && widthInside(around) < 1;

/** Films have no size before they play. */
const isFilm = ({ view, children }: Laid): boolean => view.name.includes('Video') || children.some(isFilm);

function nameOf(view: View) {
  const text = textOf(view).trim();
  const icon = Object.keys(glyphs).find((name) => String.fromCodePoint(glyphs[name]!) === text);
  const label = view.props['accessibilityLabel'] ?? (icon ? undefined : text.slice(0, 40));
  return [icon && `the icon ${icon}`, label && `"${label}"`].filter(Boolean).join(' ');
}

function common(one: Box, other: Box): Box {
  const x = Math.max(one.x, other.x);
  const y = Math.max(one.y, other.y);
  const width = Math.min(one.x + one.width, other.x + other.width) - x;
  const height = Math.min(one.y + one.height, other.y + other.height) - y;
  return { x, y, width: Math.max(0, width), height: Math.max(0, height) };
}

/** Finds what a person would miss on the screen: cut or hidden texts and buttons, and titles beside the middle. */
export function findUnseen({ views, look: { window, isRtl } }: Phone): string[] {
  const found: string[] = [];
  const shown: { view: View; seen: Box }[] = [];

  function checkText({ view, width }: Laid, seen: Box, button?: View) {
    const spans = views.spansIn(view);
    const [first] = spans;
    if (!first || !textOf(view).trim()) return;
    const isIcon = isIconFont(first);
    const whole = measureText(spans, Infinity);
    const { height } = isIcon ? whole : measureText(spans, width, view.props['numberOfLines'] || Infinity);
    // A shortened text still shows some letters.
    const least = isIcon ? DRAWN * whole.width : Math.min(whole.width, 2 * first.size);
    if (seen.width + 1 >= least && seen.height + 1 >= (isIcon ? DRAWN : 1) * height) return;
    const named = button && textOf(button) === textOf(view) ? button : view;
    const [part, all] = [seen, { width: whole.width, height }].map(
      (size) => `${Math.round(size.width)} × ${Math.round(size.height)}`,
    );
    found.push(`shows ${part} of ${all} dp of ${nameOf(named)}`);
  }

  /** `room` is where something can be seen, also after scrolling. */
  function look(one: Laid, around: Box, room: Box, button?: View) {
    const { view, width, height, children } = one;
    const { props } = view;
    if (!views.isDrawn(view) || props['opacity'] === 0) return;
    // What is drawn elsewhere than it lies, such as the buttons behind a row, waits there to slide in.
    const box = { x: around.x + one.x, y: around.y + one.y, width, height };
    const seen = common(box, room);
    if (isParagraph(view)) checkText(one, seen, button);
    else if (isButton(view) && hasNoRoom(one)) found.push(`leaves no room for ${nameOf(view)}`);
    else if (isButton(view) && isEmpty(seen) && !isFilm(one)) found.push(`shows nothing of ${nameOf(view)}`);
    if (isParagraph(view) || isButton(view)) shown.push({ view, seen });

    const isScrolled = normalName(view.name) === 'ScrollView' && !isEmpty(seen);
    // Whatever hides what stands out below it is meant to, such as a text with "Read more".
    const inside = /hidden|scroll/.test(props['overflow']) ? { ...seen, y: room.y, height: room.height } : room;
    for (const child of children) {
      const content = { ...child, x: box.x + child.x, y: box.y + child.y };
      look(child, box, isScrolled ? content : inside, isButton(view) ? view : button);
    }
  }

  for (const top of views.layOut()) look(top, top, top);

  const middle = window.width / 2;
  for (const { view, seen } of shown.filter((one) => isHeading(one.view))) {
    const beside = seen.x + seen.width / 2 - middle;
    const inRow = shown.filter((one) => one.seen.y < seen.y + seen.height && one.seen.y + one.seen.height > seen.y);
    const before = inRow.filter((one) => one.seen.x + one.seen.width <= seen.x);
    const after = inRow.filter((one) => one.seen.x >= seen.x + seen.width);
    const hasRoom =
      before.every((one) => one.seen.x + one.seen.width <= middle - seen.width / 2) &&
      after.every((one) => one.seen.x >= middle + seen.width / 2);
    // Nothing stands before a title that begins its row.
    if ((isRtl ? after : before).length > 0 && hasRoom && Math.abs(beside) > BESIDE)
      found.push(`has the title ${nameOf(view)} ${Math.round(Math.abs(beside))} dp beside the middle`);
  }
  return found;
}
