/*
 * Plays the part of React Native's Fabric UI manager. React creates and clones views through
 * `global.nativeFabricUIManager` and hands over a finished tree with `completeRoot`, which makes
 * the old layout stale and schedules the layout events. Props are checked as they come in, and
 * what a phone would choke on goes to `onFault`. The returned functions let the tests read the
 * current tree, send events to it and find what a finger would touch.
 */
import { start } from '../../src/i18n/en/start.ts';
import type { Hermes } from '../hermes.ts';
import type { Os } from '../installed/members.ts';
import { coveredIn, createLayout, inWindow, nowhere, type Laid } from './layout.ts';
import { spansIn } from './text.ts';
import { findTouched } from './touch.ts';
import { normalName, type View, type Window } from './view.ts';

const crashTitle = start.tqAppBuildTime.appInitializationErrroHeading;

/** Screens beneath others, and other tabs, stay in the tree. */
const isDrawn = ({ props }: View) => props['activityState'] !== 0 && props['display'] !== 'none';
/**
 * Stricter than `isDrawn`: what is only hidden from screen readers is missing from `shown`, yet a
 * finger can still land on it.
 */
const isHidden = (view: View) =>
  !isDrawn(view) ||
  view.props['accessibilityElementsHidden'] === true ||
  view.props['importantForAccessibility'] === 'no-hide-descendants';

interface Installed {
  os: Os;
  views: Set<string>;
  /** Those of React Native itself. */
  own: Set<string>;
  unread: Set<string>;
  /**
   * A prop without a type here isn't checked.
   */
  types: Map<string, string | undefined>;
}

type SendEvent = (instance: unknown, event: string, details: object) => void;

const takesText = (name: string) => /^(Paragraph|Text|TextInput|AndroidTextInput)$/.test(normalName(name));

/** Finds numbers that a native view can't take. */
function findBadNumber(value: unknown, path: string): string | undefined {
  if (typeof value === 'number') return Number.isFinite(value) ? undefined : `${path} is ${value}`;
  // The path begins with the view's name, so objects are opened down to four keys below it. The
  // limit also ends the search in an object that contains itself.
  if (typeof value !== 'object' || value === null || path.split('.').length > 5) return undefined;
  for (const [key, inner] of Object.entries(value)) {
    const found = findBadNumber(inner, `${path}.${key}`);
    if (found) return found;
  }
  return undefined;
}

/** What ends the app: on Android a prop of another type than its setter takes, on iPhones an address taken for a file. */
function findDeadlyProp(name: string, props: View['props'], { os, own, types }: Installed) {
  const address: string | undefined = name === 'RNCWebView' && os === 'ios' ? props['newSource']?.uri : undefined;
  if (address && !/^file:|^[^:]+:\/\/[^/?#]/i.test(address)) return `${address}, which has no host`;
  for (const [prop, value] of own.has(normalName(name)) ? Object.entries(props) : []) {
    const type = types.get(prop);
    // `typeof` calls an array an object, so arrays are told apart first. With the type `number`,
    // the string "12" is reported, whereas null and undefined pass.
    const given = Array.isArray(value) ? 'array' : typeof value;
    if (type && value !== null && value !== undefined && given !== type)
      return `${prop} is ${JSON.stringify(value)}, not of the type ${type}`;
  }
  return undefined;
}

/** Stands where the phone would draw: keeps the tree of native views that React builds, and sends it events. */
export function installViews(
  hermes: Hermes,
  installed: Installed,
  { window, isRtl }: { window: Window; isRtl: boolean },
  onDrawn: () => void,
) {
  const { global, call, later, onFault } = hermes;
  // The top views of each root, by its number. A root that is completed again keeps its place in
  // the order, so the last one is the one that was added last.
  const roots = new Map<number, View[]>();
  const layout = createLayout(window, isRtl);
  let isLaidOut = false;
  let tops: Laid[] = [];
  /** What each view has last heard of its place, by event. */
  const told = new Map<string, string>();
  // Events go nowhere until React registers its handler.
  let sendEvent: SendEvent = () => undefined;

  const checked = (name: string, props: View['props'] | null | undefined) => {
    const fault = findBadNumber(props, name);
    if (fault) onFault(`gave a native view a number that is none: ${fault}`);
    const deadly = findDeadlyProp(name, props ?? {}, installed);
    if (deadly) onFault(`ends over what it gives the native view ${name}: ${deadly}`);
    // `source` may be one picture or a list, of which the first is looked at.
    const picture = [props?.['source']].flat()[0]?.uri;
    if (picture?.startsWith?.('//')) onFault(`can't load the picture ${picture}: its address has no scheme`);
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
  // A clone keeps the tag and the instance but is a new object, so views are recognised by tag
  // across renders. New props lie over the old ones: one that isn't named stays as it was. Only
  // the new ones are checked, since the others were when they came.
  const clone = (view: View, children: View[], props?: View['props']): View => ({
    ...view,
    children,
    props: { ...view.props, ...checked(view.name, props) },
  });
  // Children go through `appendChild`, so that text in the wrong place is noticed here too.
  const cloneWith = (view: View, children: View[] = [], props?: View['props']) =>
    children.reduce(appendChild, clone(view, [], props));

  const withChildren = (view: View): View[] => [view, ...view.children.flatMap(withChildren)];
  const all = () => [...roots.values()].flat().flatMap(withChildren);
  // A hidden view takes everything inside it along.
  const withShown = (view: View): View[] => (isHidden(view) ? [] : [view, ...view.children.flatMap(withShown)]);
  const shown = () => [...roots.values()].flat().flatMap(withShown);

  const send = (view: View, event: string, details: object = {}) =>
    call(sendEvent, view.instance, event, { target: view.tag, ...details });

  /** Places are computed only when somebody asks for one. */
  function layOut() {
    if (!isLaidOut) tops = [...roots].map(([root, children]) => layout.layOut(root, children));
    isLaidOut = true;
    return tops;
  }
  function find(view: View): Laid {
    // Has to come first: the layout may be older than the tree. A view without a place in it is
    // `nowhere`.
    layOut();
    return layout.find(view) ?? nowhere;
  }
  const boxOf = (view: View) => {
    const { x, y, width, height } = inWindow(find(view));
    return [x, y, width, height] as const;
  };

  function tell(view: View, event: string, details: object) {
    const news = JSON.stringify(details);
    // By tag, because the object changes with each clone while the view stays the same to the app.
    const key = `${view.tag} ${event}`;
    if (told.get(key) === news) return;
    told.set(key, news);
    send(view, event, details);
  }
  /** The phone tells views where they are once they are drawn, and again when they have moved. */
  function tellLayout() {
    // All places are read before the first event goes out, since a handler may make React complete
    // another tree and the rest would then mix two layouts.
    const places = all().map((view) => ({ view, place: find(view) }));
    for (const { view, place } of places) {
      const { x, y, width, height } = place;
      if (view.props['onLayout']) tell(view, 'topLayout', { layout: { x, y, width, height } });
      if (view.name === 'RNCSafeAreaProvider')
        tell(view, 'topInsetsChange', { insets: coveredIn(inWindow(place), window), frame: inWindow(place) });
    }
  }

  function completeRoot(root: number, views: View[]) {
    roots.set(root, views);
    // Without this, `layOut` would go on returning the places of the tree before.
    isLaidOut = false;
    later(tellLayout, 16);
    onDrawn();
  }

  global.nativeFabricUIManager = {
    createNode,
    // The list is copied, so that appending to the clone leaves the original's children alone.
    cloneNode: (view: View) => clone(view, [...view.children]),
    cloneNodeWithNewChildren: (view: View, children?: View[]) => cloneWith(view, children),
    cloneNodeWithNewProps: (view: View, props: View['props']) => clone(view, [...view.children], props),
    // The props come last, and the children may be left out.
    cloneNodeWithNewChildrenAndProps: (view: View, ...rest: [View[], View['props']] | [View['props']]) =>
      rest.length === 2 ? cloneWith(view, ...rest) : cloneWith(view, [], rest[0]),
    createChildSet: () => [],
    appendChild,
    // The set is a plain list that grows in place and comes back as the views of `completeRoot`.
    appendChildToSet: (views: View[], view: View) => void views.push(view),
    completeRoot,
    registerEventHandler: (handler: SendEvent) => (sendEvent = handler),
    getRelativeLayoutMetrics: boxOf,
    getBoundingClientRect: boxOf,
    measure(view: View, tell: (...box: number[]) => void) {
      const [pageX, pageY, width, height] = boxOf(view);
      // The place within the parent comes first, then the size, then the place in the window.
      tell(find(view).x, find(view).y, width, height, pageX, pageY);
    },
    measureInWindow: (view: View, tell: (...box: number[]) => void) => tell(...boxOf(view)),
    measureLayout(view: View, around: View, _fail: () => void, tell: (...box: number[]) => void) {
      const [x, y, width, height] = boxOf(view);
      const [left, top] = boxOf(around);
      // A view at 120 inside one at 100 is told 20.
      tell(x - left, y - top, width, height);
    },
    dispatchCommand: () => undefined,
    // Checks the props but leaves the tree as it is.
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

  /** What a finger touches that wants to press a view. A dialog's window lies over the app's. */
  function touchedAt(view: View) {
    // This also fills `tops`, which is read below when no dialog is open.
    const wanted = find(view);
    // The last dialog in the tree counts as the uppermost, and one that doesn't mention `visible`
    // counts as open.
    const dialog = all().findLast(({ name, props }) => /ModalHostView/.test(name) && props['visible'] !== false);
    return findTouched(wanted, dialog ? find(dialog) : tops.at(-1)!, isDrawn);
  }

  /** React asks for the views around a touched one. */
  const parentOf = ({ tag }: View) => all().find(({ children }) => children.some((child) => child.tag === tag));

  return {
    all,
    shown,
    shownIn: withShown,
    parentOf,
    send,
    boxOf,
    touchedAt,
    layOut,
    isDrawn,
    spansIn: (view: View) => spansIn(view, window.fontScale),
  };
}

export type Views = ReturnType<typeof installViews>;
