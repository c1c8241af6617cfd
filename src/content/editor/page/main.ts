// The editor's page. This folder runs inside the web view, not in the app: it imports nothing but the protocol's types.
import { Selection, type EditorState } from 'prosemirror-state';
import { EditorView } from 'prosemirror-view';
import type { Commands, PageMessage, Request } from '../protocol';
import { createState, textCommands } from './commands';
import { activeFormats } from './formats';
import { selectedRange } from './positions';
import { drawBox, schema, toHtml } from './schema';

declare const ReactNativeWebView: { postMessage(message: string): void };
const tell = (message: PageMessage) => ReactNativeWebView.postMessage(JSON.stringify(message));

const appStyles = document.head.appendChild(document.createElement('style'));
let placeholder = '';
let isEnabled = true;
/** The focus leaves and returns at once, which the app needn't hear of. */
let isResetting = false;

const isBlank = ({ doc }: EditorState) =>
  doc.childCount === 1 && doc.firstChild?.type === schema.nodes.paragraph && doc.firstChild.childCount === 0;

const view: EditorView = new EditorView(document.body, {
  state: createState(''),
  editable: () => isEnabled,
  nodeViews: { uneditable: drawBox },
  attributes: (state) => ({
    class: isBlank(state) ? 'editor blank' : 'editor',
    role: 'textbox',
    'aria-multiline': 'true',
    'aria-label': placeholder,
    'data-placeholder': placeholder,
  }),
  dispatchTransaction: (change) => show(view.state.apply(change)),
});

function show(state: EditorState) {
  const before = view.state;
  view.updateState(state);
  if (!state.doc.eq(before.doc)) tell({ type: 'event', name: 'html-change', data: { html: toHtml(state.doc) } });
  if (!state.selection.eq(before.selection)) {
    tell({ type: 'event', name: 'selection-change', data: { range: selectedRange(state) } });
  }
  const formats = activeFormats(state);
  if (formats.join() !== activeFormats(before).join())
    tell({ type: 'event', name: 'format-change', data: { formats } });
}

function reportSize() {
  const { height, width } = view.dom.getBoundingClientRect();
  tell({ type: 'event', name: 'size-change', data: { height: Math.ceil(height), width: Math.round(width) } });
}

const commands: Commands = {
  ...textCommands(view),
  start(html) {
    view.updateState(createState(html));
    tell({ type: 'event', name: 'format-change', data: { formats: activeFormats(view.state) } });
  },
  setLook(look) {
    appStyles.textContent = look.css;
    document.documentElement.dir = look.isRtl ? 'rtl' : 'ltr';
    placeholder = look.placeholder;
    view.setProps({});
  },
  enable(next) {
    isEnabled = next;
    view.setProps({});
  },
  // A new state, so that undoing doesn't bring back what was sent.
  setText: (html) => show(createState(html)),
  focus: () => view.focus(),
  blur: () => view.dom.blur(),
  hasFocus: () => view.hasFocus(),
  refresh: reportSize,
  resetKeyboard() {
    if (!view.hasFocus() || !isBlank(view.state)) return;
    isResetting = true;
    // Unless another field has the focus meanwhile, an iPhone's keyboard goes on with the last message.
    const field = document.body.appendChild(document.createElement('input'));
    field.style.cssText = 'position: fixed; opacity: 0';
    field.focus({ preventScroll: true });
    view.focus();
    field.remove();
    isResetting = false;
  },
};

for (const name of ['focus', 'blur'] as const) {
  view.dom.addEventListener(name, () => !isResetting && tell({ type: 'event', name, data: null }));
}

// Links are not followed here, and a tap below the text goes on at its end.
document.addEventListener('click', (event) => {
  event.preventDefault();
  if (event.target !== document.documentElement || !isEnabled || !view.state.selection.empty) return;
  view.dispatch(view.state.tr.setSelection(Selection.atEnd(view.state.doc)));
  view.focus();
});

Object.assign(window, {
  runRequest({ command, args, key }: Request) {
    let value: unknown;
    try {
      value = Reflect.apply(commands[command], undefined, args);
    } finally {
      // Whoever waits for an answer gets one, whatever happened.
      if (key !== undefined) tell({ type: 'answer', key, value });
    }
  },
});

new ResizeObserver(reportSize).observe(view.dom);
tell({ type: 'ready' });
