import Yoga, { Edge, Gutter, MeasureMode, type Node } from 'yoga-layout';
import { measureText, type Span } from './fonts.ts';
import { insets, isInput, isParagraph, normalName, type View, type Window } from './view.ts';

export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** A view with its place in the one around it. */
export interface Laid extends Box {
  view: View;
  node: Node;
  around?: Laid;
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
  for (let outer: Laid | undefined = one; outer; outer = outer.around) {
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

type Setter = (node: any, value: any) => void;

const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** Sets each style by React Native's name for it. */
function createSetters(isRtl: boolean) {
  const setters = new Map<string, Setter>([
    ['gap', (node, value) => node.setGap(Gutter.All, value)],
    ['rowGap', (node, value) => node.setGap(Gutter.Row, value)],
    ['columnGap', (node, value) => node.setGap(Gutter.Column, value)],
  ]);
  const lengths = 'width height minWidth minHeight maxWidth maxHeight flex flexGrow flexShrink flexBasis aspectRatio';
  for (const name of lengths.split(' '))
    setters.set(name, (node, value) =>
      node[`set${capital(name)}`](Number.isNaN(Number(value)) ? value : Number(value)),
    );

  const words = {
    alignContent: 'align',
    alignItems: 'align',
    alignSelf: 'align',
    justifyContent: 'justify',
    flexDirection: 'flex_direction',
    flexWrap: 'wrap',
    display: 'display',
    overflow: 'overflow',
    position: 'position_type',
    boxSizing: 'box_sizing',
  };
  for (const [name, kind] of Object.entries(words)) {
    const set = `set${capital(name === 'position' ? 'positionType' : name)}`;
    setters.set(name, (node, value: string) => {
      const word = `${kind}_${value.replace('nowrap', 'no_wrap').replaceAll('-', '_')}`.toUpperCase();
      node[set]((Yoga as unknown as Record<string, number>)[word]);
    });
  }

  // The app's left is the right in languages that are written from there.
  const [left, right] = isRtl ? [Edge.Start, Edge.End] : [Edge.Left, Edge.Right];
  const edges: [names: string[], edge: Edge][] = [
    [[''], Edge.All],
    [['Horizontal', 'Inline'], Edge.Horizontal],
    [['Vertical', 'Block'], Edge.Vertical],
    [['Left'], left],
    [['Right'], right],
    [['Start', 'InlineStart'], Edge.Start],
    [['End', 'InlineEnd'], Edge.End],
    [['Top', 'BlockStart'], Edge.Top],
    [['Bottom', 'BlockEnd'], Edge.Bottom],
  ];
  for (const [name, edge] of edges.flatMap(([names, edge]) => names.map((name) => [name, edge] as const))) {
    setters.set(`margin${name}`, (node, value) => node.setMargin(edge, value));
    setters.set(`padding${name}`, (node, value) => node.setPadding(edge, value));
    setters.set(`border${name}Width`, (node, value) => node.setBorder(edge, value));
    for (const position of [`inset${name}`, name.toLowerCase()])
      setters.set(position, (node, value) => node.setPosition(edge, value));
  }
  return setters;
}

/** Fields, switches and the like are as large as the phone makes them. */
const ownSizes: Record<string, [number, number]> = {
  Switch: [53, 31],
  AndroidSwitch: [47, 27],
  RNDateTimePicker: [122, 35],
};

const HAIR = 0.001;

/** What Android's theme leaves free in a field. */
const fieldPadding = { paddingStart: 4, paddingEnd: 4, paddingTop: 10, paddingBottom: 11 };

export function createLayout(window: Window, isRtl: boolean) {
  const config = Yoga.Config.create();
  config.setErrata(Yoga.ERRATA_ALL);
  config.setPointScaleFactor(window.scale);
  const setters = createSetters(isRtl);
  const laid = new Map<number, Laid>();
  let isWidened = false;

  function sizeOf({ fontSize = 14, allowFontScaling = true, maxFontSizeMultiplier: most }: View['props']) {
    return fontSize * (allowFontScaling ? Math.min(window.fontScale, most >= 1 ? most : Infinity) : 1);
  }
  /** The parts of a text, which take from those around them what they don't say. */
  function spansOf(view: View, around: View['props'] = {}): Span[] {
    const look = { ...around, ...view.props };
    if (normalName(view.name) !== 'RawText') return view.children.flatMap((child) => spansOf(child, look));
    const { fontFamily: family, fontWeight, lineHeight, letterSpacing, textTransform } = look;
    const text = String(look['text']);
    const size = sizeOf(look);
    return [
      {
        text: textTransform === 'uppercase' ? text.toUpperCase() : text,
        color: look['color'],
        family,
        weight: fontWeight && String(fontWeight),
        size,
        lineHeight: lineHeight && (lineHeight * size) / (look['fontSize'] ?? 14),
        letterSpacing,
      },
    ];
  }
  /** What a field holds, or says while it is empty. */
  function spansOfField(view: View) {
    const { text, placeholder, placeholderTextColor: color } = view.props;
    const props = text ? { text } : { text: placeholder || ' ', color };
    return spansOf({ ...view, children: [{ name: 'RawText', props } as unknown as View] });
  }
  /** What a person reads in a view, and how it looks. */
  const spansIn = (view: View) => (isInput(view) ? spansOfField(view) : isParagraph(view) ? spansOf(view) : []);

  function setSize(view: View, node: Node) {
    const { props } = view;
    const own = ownSizes[normalName(view.name)];
    if (own) node.setMeasureFunc(() => ({ width: own[0], height: own[1] }));
    if (isParagraph(view) || isInput(view)) {
      const spans = spansIn(view);
      const isLine = isInput(view) && !props['multiline'];
      node.setMeasureFunc((width, mode) => {
        const most = mode === MeasureMode.Undefined || isLine ? Infinity : width;
        return measureText(spans, most, props['numberOfLines'] || Infinity);
      });
    }
  }

  function createNode(view: View) {
    const node = Yoga.Node.create(config);
    const { props } = view;
    const name = normalName(view.name);
    const given = name === 'AndroidTextInput' && props['padding'] === undefined ? { ...fieldPadding, ...props } : props;
    // Gradients and the like have other props by these names.
    for (const [prop, value] of Object.entries(given))
      if (typeof value === 'number' || typeof value === 'string') setters.get(prop)?.(node, value);
    if (props['transform']) node.setAlwaysFormsContainingBlock(true);
    if (name === 'RNCSafeAreaView')
      for (const [side, edge] of [
        ['top', Edge.Top],
        ['bottom', Edge.Bottom],
      ] as const) {
        const own =
          node.getPadding(edge).value || node.getPadding(Edge.Vertical).value || node.getPadding(Edge.All).value || 0;
        if (props['edges']?.[side] !== 'off') node.setPadding(edge, own + insets[side]);
      }
    if (name === 'ModalHostView') {
      node.setPositionType(Yoga.POSITION_TYPE_ABSOLUTE);
      node.setWidth(window.width);
      node.setHeight(window.height);
    }
    setSize(view, node);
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
    for (const child of children) child.around = made;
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
    isWidened = true;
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
    one.children.forEach(read);
  }

  /** Places all views of a window. */
  function layOut(root: number, children: View[]) {
    const fill = { width: window.width, height: window.height };
    const top = build({ tag: root, name: 'View', props: fill, instance: null, children });
    do {
      isWidened = false;
      top.node.calculateLayout(window.width, window.height, isRtl ? Yoga.DIRECTION_RTL : Yoga.DIRECTION_LTR);
      read(top);
    } while (isWidened);
    return top;
  }

  return { layOut, find: ({ tag }: View) => laid.get(tag), spansIn };
}
