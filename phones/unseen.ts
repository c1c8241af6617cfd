import { readFileSync } from 'node:fs';
import { isIconFont, measureText } from './native/text.ts';
import { widthInside, type Box, type Laid } from './native/layout.ts';
import { isParagraph, normalName, textOf, type View } from './native/view.ts';
import type { Phone } from './phone.ts';

const glyphs: Record<string, number> = JSON.parse(readFileSync('src/ui/icons/font/glyphs.json', 'utf8'));

/** An icon's drawing leaves a rim of its square free. */
const DRAWN = 0.8;
/** A phone's own letters are a little smaller than those of the free font. */
const SMALLER = 0.95;
/** So far a title may be beside the middle. */
const BESIDE = 10;

const isButton = ({ props }: View) => props['accessible'] === true && props['focusable'] === true;
const isHeading = ({ props }: View) => props['role'] === 'heading' || props['accessibilityRole'] === 'header';
const isEmpty = ({ width, height }: Box) => width < 1 || height < 1;

/** The box that is meant to hold it has no width, so it stands beside that. */
const hasNoRoom = ({ view, parent }: Laid) =>
  view.props['position'] !== 'absolute' &&
  parent !== undefined &&
  parent.view.props['display'] !== 'contents' &&
  widthInside(parent) < 1;

/** Films have no size before they play. */
const isFilm = ({ view, children }: Laid): boolean => view.name.includes('Video') || children.some(isFilm);

function nameOf(view: View) {
  const text = textOf(view).trim();
  const icon = Object.keys(glyphs).find((name) => String.fromCodePoint(glyphs[name]!) === text);
  const label = view.props['accessibilityLabel'] ?? (icon ? undefined : text.slice(0, 40));
  return [icon && `the icon ${icon}`, label && `"${label}"`].filter(Boolean).join(' ');
}

function intersect(one: Box, other: Box): Box {
  const x = Math.max(one.x, other.x);
  const y = Math.max(one.y, other.y);
  const width = Math.min(one.x + one.width, other.x + other.width) - x;
  const height = Math.min(one.y + one.height, other.y + other.height) - y;
  return { x, y, width: Math.max(0, width), height: Math.max(0, height) };
}

interface Shown {
  view: View;
  seen: Box;
}
const endOf = ({ x, width }: Box) => x + width;

/** Finds titles between two sides that stand beside the middle, though there is room for them in it. */
function findBeside(shown: Shown[], middle: number, isRtl: boolean): string[] {
  return shown.flatMap(({ view, seen }) => {
    const { y, width, height } = seen;
    const inRow = shown.map((one) => one.seen).filter((one) => one.y < y + height && one.y + one.height > y);
    const left = inRow.filter((one) => endOf(one) <= seen.x);
    const right = inRow.filter((one) => one.x >= endOf(seen));
    const hasRoom =
      left.every((one) => endOf(one) <= middle - width / 2) && right.every((one) => one.x >= middle + width / 2);
    // With nothing before it, a title begins its row.
    const isBetween = (isRtl ? right : left).length > 0;
    const beside = Math.round(Math.abs(seen.x + width / 2 - middle));
    if (!isHeading(view) || !isBetween || !hasRoom || beside <= BESIDE) return [];
    return `has the title ${nameOf(view)} ${beside} dp beside the middle`;
  });
}

/** Finds what a person would miss on the screen: cut or hidden texts and buttons, and titles beside the middle. */
export function findUnseen({ views, look: { window, isRtl } }: Phone): string[] {
  const found: string[] = [];
  const shown: Shown[] = [];

  function checkText(one: Laid, seen: Box, button?: View) {
    const { view } = one;
    const spans = views.spansIn(view);
    const [first] = spans;
    if (!first || !textOf(view).trim()) return;
    const isIcon = isIconFont(first);
    const share = isIcon ? DRAWN : SMALLER;
    const whole = measureText(spans, Infinity);
    const maxLines = view.props['numberOfLines'] || Infinity;
    const { height } = isIcon ? whole : measureText(spans, widthInside(one) / SMALLER, maxLines);
    // A shortened text still shows some letters.
    const width = isIcon ? whole.width : Math.min(whole.width, 2 * first.size);
    if (seen.width + 1 >= share * width && seen.height + 1 >= share * height) return;
    const named = button && textOf(button) === textOf(view) ? button : view;
    const [part, all] = [seen, { width: whole.width, height }].map(
      (size) => `${Math.round(size.width)} × ${Math.round(size.height)}`,
    );
    found.push(`shows ${part} of ${all} dp of ${nameOf(named)}`);
  }

  /** `room` is where something can be seen, also after scrolling. */
  function look(one: Laid, parent: Box, room: Box, button?: View) {
    const { view, width, height, children } = one;
    const { props } = view;
    if (!views.isDrawn(view) || props['opacity'] === 0) return;
    // What is drawn elsewhere than it lies, such as the buttons behind a row, waits there to slide in.
    const box = { x: parent.x + one.x, y: parent.y + one.y, width, height };
    const seen = intersect(box, room);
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

  return [...found, ...findBeside(shown, window.width / 2, isRtl)];
}
