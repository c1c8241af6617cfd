import { start } from '../../src/i18n/en/start.ts';
import type { Hermes } from '../hermes.ts';

export interface View {
  tag: number;
  name: string;
  props: Record<string, any>;
  /** React's own record of it, which events name. */
  instance: unknown;
  children: View[];
}

const crashTitle = start.tqAppBuildTime.appInitializationErrroHeading;

/** Screens beneath others, and other tabs, stay in the tree. */
const isHidden = ({ props }: View) =>
  props['activityState'] === 0 ||
  props['display'] === 'none' ||
  props['accessibilityElementsHidden'] === true ||
  props['importantForAccessibility'] === 'no-hide-descendants';

type SendEvent = (instance: unknown, event: string, details: object) => void;

/** There is no layout here: every view says that it is as wide as the phone, and a row high. */
const width = 390;
const rowHeight = 60;
const screenHeight = 844;
const heightOf = ({ name }: View) => (/Scroll|Screen|Pager|SafeArea|Root/.test(name) ? screenHeight : rowHeight);
const boxOf = (view: View) => [0, 0, width, heightOf(view)] as const;

/** What the phone's bars take of the window. */
export const insets = { top: 47, left: 0, right: 0, bottom: 34 };

/** React Native's own names for the views that it draws itself. */
function normalName(name: string) {
  const short = name.replace(/^RCT/, '');
  const others: Record<string, string> = {
    Text: 'Paragraph',
    VirtualText: 'Text',
    ImageView: 'Image',
    AndroidHorizontalScrollView: 'ScrollView',
    RefreshControl: 'PullToRefreshView',
    ScrollContentView: 'View',
    MultilineTextInputView: 'TextInput',
    SinglelineTextInputView: 'TextInput',
  };
  return others[short] ?? short;
}

const takesText = (name: string) => /^(Paragraph|Text|TextInput|AndroidTextInput)$/.test(normalName(name));

/** Finds numbers that a native view can't take. */
function findBadNumber(value: unknown, path: string): string | undefined {
  if (typeof value === 'number') return Number.isFinite(value) ? undefined : `${path} is ${value}`;
  if (typeof value !== 'object' || value === null || path.split('.').length > 5) return undefined;
  for (const [key, inner] of Object.entries(value)) {
    const found = findBadNumber(inner, `${path}.${key}`);
    if (found) return found;
  }
  return undefined;
}

/** Stands where the phone would draw: keeps the tree of native views that React builds, and sends it events. */
export function installViews(
  hermes: Hermes,
  installed: { views: Set<string>; unread: Set<string> },
  onDrawn: () => void,
) {
  const { global, call, later, onFault } = hermes;
  const roots = new Map<number, View[]>();
  const measured = new Set<number>();
  let hasInsets = false;
  let sendEvent: SendEvent = () => undefined;

  const checked = (name: string, props: View['props'] | null | undefined) => {
    const fault = findBadNumber(props, name);
    if (fault) onFault(`gave a native view a number that is none: ${fault}`);
    // Text fields hand these on besides what they made of them.
    const unread = /TextInput/.test(name) ? [] : Object.keys(props ?? {}).filter((prop) => installed.unread.has(prop));
    for (const prop of unread)
      if (props![prop] !== false) onFault(`gives the native view ${name} the prop ${prop}, which it doesn't read`);
    return props ?? {};
  };

  function createNode(tag: number, name: string, _root: number, props: View['props'], instance: unknown): View {
    if (!installed.views.has(normalName(name))) onFault(`draws the native view ${name}, which this phone doesn't have`);
    if (props?.['text'] === crashTitle) onFault('shows the crash screen');
    return { tag, name, props: checked(name, props), instance, children: [] };
  }
  function appendChild(parent: View, child: View) {
    if (normalName(child.name) === 'RawText' && !takesText(parent.name))
      onFault(`has the text ${JSON.stringify(child.props.text)} outside of <Text>, in ${parent.name}`);
    parent.children.push(child);
    return parent;
  }
  const clone = (view: View, children: View[], props?: View['props']): View => ({
    ...view,
    children,
    props: { ...view.props, ...checked(view.name, props) },
  });
  const cloneWith = (view: View, children: View[] = [], props?: View['props']) =>
    children.reduce(appendChild, clone(view, [], props));

  const withChildren = (view: View): View[] => [view, ...view.children.flatMap(withChildren)];
  const all = () => [...roots.values()].flat().flatMap(withChildren);
  const withShown = (view: View): View[] => (isHidden(view) ? [] : [view, ...view.children.flatMap(withShown)]);
  const shown = () => [...roots.values()].flat().flatMap(withShown);

  const send = (view: View, event: string, details: object = {}) =>
    call(sendEvent, view.instance, event, { target: view.tag, ...details });

  /** The phone tells views where they are once they are drawn. */
  function tellLayout() {
    const frame = { x: 0, y: 0, width, height: screenHeight };
    const outermost = all().find(({ name }) => name === 'RNCSafeAreaProvider');
    if (outermost && !hasInsets) {
      hasInsets = true;
      send(outermost, 'topInsetsChange', { insets, frame });
    }
    for (const view of all()) {
      if (!view.props['onLayout'] || measured.has(view.tag)) continue;
      measured.add(view.tag);
      send(view, 'topLayout', { layout: { x: 0, y: 0, width, height: heightOf(view) } });
    }
  }

  function completeRoot(root: number, views: View[]) {
    roots.set(root, views);
    later(tellLayout, 16);
    onDrawn();
  }

  global.nativeFabricUIManager = {
    createNode,
    cloneNode: (view: View) => clone(view, [...view.children]),
    cloneNodeWithNewChildren: (view: View, children?: View[]) => cloneWith(view, children),
    cloneNodeWithNewProps: (view: View, props: View['props']) => clone(view, [...view.children], props),
    // The props come last, and the children may be left out.
    cloneNodeWithNewChildrenAndProps: (view: View, ...rest: [View[], View['props']] | [View['props']]) =>
      rest.length === 2 ? cloneWith(view, ...rest) : cloneWith(view, [], rest[0]),
    createChildSet: () => [],
    appendChild,
    appendChildToSet: (views: View[], view: View) => void views.push(view),
    completeRoot,
    registerEventHandler: (handler: SendEvent) => (sendEvent = handler),
    getRelativeLayoutMetrics: boxOf,
    getBoundingClientRect: boxOf,
    measure: (view: View, tell: (...box: number[]) => void) => tell(...boxOf(view), 0, 0),
    measureInWindow: (view: View, tell: (...box: number[]) => void) => tell(...boxOf(view)),
    measureLayout: (view: View, _to: View, _fail: () => void, tell: (...box: number[]) => void) => tell(...boxOf(view)),
    dispatchCommand: () => undefined,
    setNativeProps: (view: View, props: View['props']) => void checked(view.name, props),
    sendAccessibilityEvent: () => undefined,
    configureNextLayoutAnimation: () => undefined,
    setIsJSResponder: () => undefined,
    findNodeAtPoint: () => null,
    findShadowNodeByTag_DEPRECATED: () => null,
    compareDocumentPosition: () => 0,
    unstable_getCurrentEventPriority: () => 16,
    unstable_DefaultEventPriority: 16,
    unstable_DiscreteEventPriority: 1,
    unstable_ContinuousEventPriority: 4,
    unstable_IdleEventPriority: 4096,
  };

  /** React asks for the views around a touched one. */
  const parentOf = ({ tag }: View) => all().find(({ children }) => children.some((child) => child.tag === tag));

  return { all, shown, shownIn: withShown, parentOf, send, boxOf };
}

export type Views = ReturnType<typeof installViews>;

/** What a person reads in a view. */
export const textOf = (view: View): string =>
  normalName(view.name) === 'RawText' ? String(view.props['text'] ?? '') : view.children.map(textOf).join('');

/** A paragraph is read as a whole, with the differently styled words in it. */
export const isParagraph = ({ name }: View) => normalName(name) === 'Paragraph';
export const isInput = ({ name }: View) => /TextInput/.test(normalName(name));
