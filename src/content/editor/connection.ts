import type { Commands, Events, Format, Look, PageEvent, PageMessage, Request } from './protocol';

type Listener<Name extends keyof Events> = (data: Events[Name]) => void;
type Answer<Name extends keyof Commands> = Promise<ReturnType<Commands[Name]>>;

/** The web view in which the editor's page runs. */
export interface Page {
  send(request: Request): void;
  /** Makes the view the one that the keyboard types into. */
  takeFocus(): void;
}

/**
 * The app's end of the line to an editor's page. Requests wait until the page is ready, and a page that the phone has
 * thrown away and loaded again gets its text back.
 */
export function connectEditor(initialHtml: string) {
  let page: Page | undefined;
  let waiting: Request[] = [];
  let lastKey = 0;
  const unanswered = new Map<number, { request: Request; resolve(value: unknown): void }>();
  const listeners: { [Name in keyof Events]: Set<Listener<Name>> } = {
    'html-change': new Set(),
    'size-change': new Set(),
    'selection-change': new Set(),
    'format-change': new Set(),
    focus: new Set(),
    blur: new Set(),
  };
  const known = { html: initialHtml, isFocused: false, isEnabled: true, formats: [] as Format[] };
  let look: Look | undefined;
  let isCovered = () => false;

  function send(request: Request) {
    if (!page) return void waiting.push(request);
    if (request.command === 'focus' && !known.isFocused) page.takeFocus();
    page.send(request);
  }
  const order =
    <Name extends keyof Commands>(command: Name) =>
    (...args: Parameters<Commands[Name]>) =>
      send({ command, args });
  const ask =
    <Name extends keyof Commands>(command: Name) =>
    (...args: Parameters<Commands[Name]>): Answer<Name> =>
      new Promise((resolve) => {
        const request = { command, args, key: (lastKey += 1) };
        unanswered.set(request.key, { request, resolve });
        send(request);
      });

  function enable(isEnabled = true) {
    known.isEnabled = isEnabled;
    if (page) order('enable')(isEnabled);
  }

  const handle = {
    focus: order('focus'),
    /** Leaves the keyboard to a sheet or screen that was opened over the editor meanwhile. */
    focusIfInView: () => {
      if (!isCovered()) order('focus')();
    },
    blur: order('blur'),
    enable,
    disable: () => enable(false),
    refresh: order('refresh'),
    resetKeyboard: order('resetKeyboard'),
    setText(html: string) {
      if (page) order('setText')(html);
      else hear({ type: 'event', name: 'html-change', data: { html } });
    },
    /** Begins anew with another text, which is no change of the member's. */
    restart(html: string) {
      known.html = html;
      if (page) order('start')(html);
    },
    setSelection: order('setSelection'),
    insertText: order('insertText'),
    insertEmbed: order('insertEmbed'),
    deleteText: order('deleteText'),
    toggleFormat: order('toggleFormat'),

    formatText: ask('formatText'),
    hasFocus: ask('hasFocus'),
    getSelection: ask('getSelection'),
    getContents: ask('getContents'),
    getBounds: ask('getBounds'),
    getHtml: async () => (page ? ask('getHtml')() : known.html),

    /** As the page last reported them. */
    isFocused: () => known.isFocused,
    getFormats: () => known.formats,

    /** Returns what ends it, as `off` does. */
    on<Name extends keyof Events>(name: Name, listener: Listener<Name>) {
      listeners[name].add(listener);
      return () => handle.off(name, listener);
    },
    off<Name extends keyof Events>(name: Name, listener: Listener<Name>): void {
      listeners[name].delete(listener);
    },
  };

  function start(ready: Page) {
    const lost = [...unanswered.values()].map(({ request }) => request).filter((one) => !waiting.includes(one));
    const requests = [...lost, ...waiting].filter(({ command }) => command !== 'focus' || !isCovered());
    page = ready;
    waiting = [];
    if (look) order('setLook')(look);
    order('enable')(known.isEnabled);
    order('start')(known.html);
    requests.forEach(send);
  }

  function hear(event: PageEvent) {
    if (event.name === 'html-change') known.html = event.data.html;
    if (event.name === 'format-change') known.formats = event.data.formats;
    if (event.name === 'focus' || event.name === 'blur') known.isFocused = event.name === 'focus';
    tellListeners(event.name, event.data);
  }
  const tellListeners = <Name extends keyof Events>(name: Name, data: Events[Name]) =>
    listeners[name].forEach((listener) => listener(data));

  return {
    handle,
    setLook(next: Look) {
      look = next;
      if (page) order('setLook')(next);
    },
    setCovered(next: () => boolean) {
      isCovered = next;
    },
    receive(message: PageMessage, from: Page) {
      if (message.type === 'ready') start(from);
      if (message.type === 'event') hear(message);
      if (message.type === 'answer') {
        unanswered.get(message.key)?.resolve(message.value);
        unanswered.delete(message.key);
      }
    },
    /** The page is gone, for now or for good. */
    disconnect() {
      page = undefined;
      if (known.isFocused) hear({ type: 'event', name: 'blur', data: null });
    },
  };
}

export type EditorConnection = ReturnType<typeof connectEditor>;
/** What `textInputRef` receives: everybody talks to the editor through it. */
export type EditorHandle = EditorConnection['handle'];
