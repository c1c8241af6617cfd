import { shiftOf, type Laid } from './layout.ts';
import { normalName, type View } from './view.ts';

const sortingProps = `accessible accessibilityElementsHidden accessibilityViewIsModal elevation nativeID
  removeClippedSubviews shadowColor transform`.split(/\s+/);

/** Whether a view sorts its children by themselves: the list is that of React Native's ViewShadowNode.cpp. */
const isSorting = ({ name, props }: View) =>
  normalName(name) !== 'View' ||
  sortingProps.some((prop) => props[prop]) ||
  [props['zIndex'] ?? 'auto', props['opacity'] ?? 1, props['collapsable'] ?? true].join() !== 'auto,1,true' ||
  /hidden|scroll/.test(props['overflow']) ||
  /^(none|box-only)$/.test(props['pointerEvents']) ||
  /^(yes|no)/.test(props['importantForAccessibility']) ||
  Object.keys(props).some((prop) => /^on.*(Click|Pointer|Responder|Touch)/.test(prop));

/** Phones leave out what only serves the layout, so nobody touches it. */
const isNative = (view: View) =>
  isSorting(view) || Object.keys(view.props).some((prop) => /^(backgroundColor|border\w*Width|boxShadow)$/.test(prop));

const isList = ({ view }: Laid) => normalName(view.name) === 'ScrollView';

type Layer = [one: Laid, x: number, y: number];

/** What a view holds, from the bottom to the top. What doesn't sort its own children has them beside it. */
function layersIn({ children }: Laid, left = 0, top = 0): Layer[] {
  const layers = children.flatMap((one): Layer[] => {
    const shift = shiftOf(one);
    const [x, y] = [left + one.x + shift.x, top + one.y + shift.y];
    return [[one, x, y], ...(isSorting(one.view) ? [] : layersIn(one, x, y))];
  });
  const orderOf = ([{ view }]: Layer): number => view.props['zIndex'] ?? 0;
  return layers.sort((one, other) => orderOf(one) - orderOf(other));
}

/** How far a person scrolls to have a place in the middle, as far as the content allows it. */
const scrollTo = (place: number, room: number, start: number, length: number) =>
  Math.max(Math.min(0, start), Math.min(place - room / 2, Math.max(0, start + length - room)));

/** Finds what a finger touches on the middle of a view, after scrolling there. Nothing, if something else covers that. */
export function findTouched(wanted: Laid, window: Laid, isDrawn: (view: View) => boolean): View | undefined {
  /** The views around the wanted one, and how far each is scrolled. */
  const around = new Map<Laid, [x: number, y: number]>();
  let [x, y] = [wanted.width / 2, wanted.height / 2];
  for (let one = wanted; one !== window && one.parent; one = one.parent) {
    const { parent, width, height } = one;
    const shift = shiftOf(one);
    [x, y] = [x + one.x + shift.x, y + one.y + shift.y];
    const [toX, toY] = [scrollTo(x, parent.width, one.x, width), scrollTo(y, parent.height, one.y, height)];
    around.set(parent, isList(parent) ? [toX, toY] : [0, 0]);
    if (isList(parent)) [x, y] = [x - toX, y - toY];
  }

  function touch(one: Laid, left: number, top: number, layers = layersIn(one)): Laid | undefined {
    const { pointerEvents, overflow } = one.view.props;
    const isInside = left >= 0 && top >= 0 && left < one.width && top < one.height;
    const isCut = isList(one) || /hidden|scroll/.test(overflow);
    if (!isDrawn(one.view) || pointerEvents === 'none' || (isCut && !isInside)) return undefined;
    const [byX, byY] = around.get(one) ?? [0, 0];
    for (const [inner, innerX, innerY] of pointerEvents === 'box-only' ? [] : layers.toReversed()) {
      // A pager has all its pages in one place, and shows one.
      if (one.view.name === 'RNCViewPager' && around.has(one) && !around.has(inner)) continue;
      const found = touch(inner, left + byX - innerX, top + byY - innerY, isSorting(inner.view) ? undefined : []);
      if (found) return found;
    }
    return isInside && pointerEvents !== 'box-none' && isNative(one.view) ? one : undefined;
  }
  const touched = touch(window, x, y);
  const isWanted = (one?: Laid): boolean => one === wanted || (!!one && isWanted(one.parent));
  return touched && (around.has(touched) || isWanted(touched)) ? touched.view : undefined;
}
