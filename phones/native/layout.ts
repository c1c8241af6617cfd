import Yoga, { Edge, MeasureMode, type Node } from 'yoga-layout';
import { createSetters } from './styles.ts';
import { measureText, spansIn } from './text.ts';
import { insets, isInput, isParagraph, normalName, type View, type Window } from './view.ts';

export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** A view with its place in its parent. */
export interface Laid extends Box {
  view: View;
  node: Node;
  parent?: Laid;
  children: Laid[];
}

/** For a view that isn't on the screen. */
export const nowhere = { x: 0, y: 0, width: 0, height: 0 } as Laid;

/** How far a view is drawn from its place. */
export function shiftOf({ view, width, height }: Laid) {
  const shift = { x: 0, y: 0 };
  const transform = view?.props['transform'];
  for (const { translateX = 0, translateY = 0 } of Array.isArray(transform) ? transform : []) {
    shift.x += typeof translateX === 'string' ? (parseFloat(translateX) / 100) * width : translateX;
    shift.y += typeof translateY === 'string' ? (parseFloat(translateY) / 100) * height : translateY;
  }
  return shift;
}

export function inWindow(one: Laid): Box {
  const box = { x: 0, y: 0, width: one.width, height: one.height };
  for (let outer: Laid | undefined = one; outer; outer = outer.parent) {
    const shift = shiftOf(outer);
    box.x += outer.x + shift.x;
    box.y += outer.y + shift.y;
  }
  return box;
}

/** What a view leaves to its children. */
export function widthInside({ node, width }: Laid) {
  const taken = (edge: Edge) => node.getComputedPadding(edge) + node.getComputedBorder(edge);
  return width - taken(Edge.Left) - taken(Edge.Right);
}

/** Some views are as large as the phone makes them. */
const ownSizes: Record<string, [number, number]> = {
  Switch: [53, 31],
  AndroidSwitch: [47, 27],
  'RNDateTimePicker compact': [122, 35],
  'RNDateTimePicker spinner': [320, 216],
};

/** What Android's theme leaves free in a field. */
const fieldPadding = { paddingHorizontal: 4, paddingVertical: 10.5 };

const HAIR = 0.001;

/** What the phone's bars cover of a box, which may stand out of the window. */
export const coveredIn = ({ y, height }: Box, window: Window) => ({
  ...insets,
  top: Math.max(0, insets.top - Math.max(0, y)),
  bottom: Math.max(0, insets.bottom - Math.max(0, window.height - y - height)),
});

export function createLayout(window: Window, isRtl: boolean) {
  const config = Yoga.Config.create();
  config.setErrata(Yoga.ERRATA_ALL);
  config.setPointScaleFactor(window.scale);
  const setters = createSetters(isRtl);
  const laid = new Map<number, Laid>();
  let isSettled = true;

  function createNode(view: View) {
    const node = Yoga.Node.create(config);
    const { props } = view;
    const name = normalName(view.name);
    const given = name === 'AndroidTextInput' && props['padding'] === undefined ? { ...fieldPadding, ...props } : props;
    // Gradients and the like have other props by these names.
    for (const [prop, value] of Object.entries(given))
      if (typeof value === 'number' || typeof value === 'string') setters.get(prop)?.(node, value);
    if (props['transform']) node.setAlwaysFormsContainingBlock(true);
    if (name === 'ModalHostView') {
      node.setPositionType(Yoga.POSITION_TYPE_ABSOLUTE);
      node.setWidth(window.width);
      node.setHeight(window.height);
    }
    const [ownWidth, ownHeight] = ownSizes[`${name} ${props['displayIOS'] ?? ''}`.trim()] ?? [];
    if (ownWidth && ownHeight) node.setMeasureFunc(() => ({ width: ownWidth, height: ownHeight }));
    if (isParagraph(view) || isInput(view)) {
      const spans = spansIn(view, window.fontScale);
      const maxLines = isInput(view) && !props['multiline'] ? 1 : props['numberOfLines'] || Infinity;
      node.setMeasureFunc((width, mode) =>
        measureText(spans, mode === MeasureMode.Undefined ? Infinity : width, maxLines),
      );
    }
    return node;
  }

  /** Only what React has drawn anew since the last time gets a new node. */
  function build(view: View): Laid {
    const before = laid.get(view.tag);
    if (before?.view === view) return before;
    const isLeaf = isParagraph(view) || isInput(view) || view.name.startsWith('RNSVG');
    const children = isLeaf ? [] : view.children.map(build);
    for (const child of before?.children ?? []) if (!children.includes(child)) forget(child);
    before?.node.free();
    const node = createNode(view);
    children.forEach((child, at) => node.insertChild(child.node, at));
    const made: Laid = { x: 0, y: 0, width: 0, height: 0, ...before, view, node, children };
    for (const child of children) child.parent = made;
    laid.set(view.tag, made);
    return made;
  }
  function forget(gone: Laid) {
    // A newer one of the same view has taken its place.
    if (laid.get(gone.view.tag) !== gone) return;
    laid.delete(gone.view.tag);
    gone.children.forEach(forget);
    gone.node.free();
  }

  /**
   * Where a view leaves its children no width, this release of Yoga makes them as high as can be. Phones have a newer
   * one, and a hair's width gives the same here.
   */
  function widen(one: Laid) {
    const least = one.width - widthInside(one) + HAIR;
    if (one.children.length === 0 || widthInside(one) > 0 || one.node.getMinWidth().value >= least) return;
    one.node.setMinWidth(least);
    isSettled = false;
  }

  /** Leaves the phone's bars free, as far as they cover the provider around the view. */
  function keepClear(one: Laid) {
    const { view, node } = one;
    let provider = one;
    while (provider.parent && provider.view.name !== 'RNCSafeAreaProvider') provider = provider.parent;
    const covered = coveredIn(inWindow(provider), window);
    const { edges, padding = 0, paddingVertical = padding } = view.props;
    const { paddingTop = paddingVertical, paddingBottom = paddingVertical } = view.props;
    const top = paddingTop + (edges?.top === 'off' ? 0 : covered.top);
    const bottom = paddingBottom + (edges?.bottom === 'off' ? 0 : covered.bottom);
    if (node.getPadding(Edge.Top).value === top && node.getPadding(Edge.Bottom).value === bottom) return;
    node.setPadding(Edge.Top, top);
    node.setPadding(Edge.Bottom, bottom);
    isSettled = false;
  }

  function read(one: Laid) {
    const { node } = one;
    if (!node.hasNewLayout()) return;
    node.markLayoutSeen();
    one.x = node.getComputedLeft();
    one.y = node.getComputedTop();
    one.width = node.getComputedWidth();
    one.height = node.getComputedHeight();
    widen(one);
    if (one.view.name === 'RNCSafeAreaView') keepClear(one);
    one.children.forEach(read);
  }

  /** Places all views of a window. */
  function layOut(root: number, children: View[]) {
    const fill = { width: window.width, height: window.height };
    const top = build({ tag: root, name: 'View', props: fill, instance: null, children });
    do {
      isSettled = true;
      top.node.calculateLayout(window.width, window.height, isRtl ? Yoga.DIRECTION_RTL : Yoga.DIRECTION_LTR);
      read(top);
    } while (!isSettled);
    return top;
  }

  return { layOut, find: ({ tag }: View) => laid.get(tag) };
}
