import { DOMParser, DOMSerializer, Schema, type MarkSpec, type Node, type NodeSpec } from 'prosemirror-model';
import { bulletList, listItem, orderedList } from 'prosemirror-schema-list';

const MENTION_CLASS = 'bp-suggestions-mention';

/** A mention is one unit, which the site and the HTML renderer know by this markup. */
const MentionBlot: NodeSpec = {
  group: 'inline',
  inline: true,
  atom: true,
  selectable: false,
  attrs: { value: {}, denotationChar: {} },
  leafText: ({ attrs }) => attrs.denotationChar + attrs.value,
  toDOM: ({ attrs }) => [
    'a',
    { class: MENTION_CLASS, 'data-value': attrs.value, 'data-denotation-char': attrs.denotationChar },
    attrs.denotationChar + attrs.value,
  ],
  parseDOM: [
    {
      tag: `a.${MENTION_CLASS}`,
      priority: 60,
      getAttrs: ({ dataset, textContent }) =>
        dataset.denotationChar === undefined
          ? { denotationChar: '', value: textContent }
          : { denotationChar: dataset.denotationChar, value: dataset.value ?? '' },
    },
  ],
};

/** The embeds that the app adds to the editor. */
const mentionBolt = { mention: MentionBlot };

/** Writes the first of the tags and reads them all. */
const tagged = (...tags: [string, ...string[]]) => ({
  parseDOM: tags.map((tag) => ({ tag })),
  toDOM: () => [tags[0], 0] as const,
});

/** Reads an attribute that holds an address, unless that would run a script or exists on this phone only. */
const address = (name: string) => (element: HTMLElement) => {
  const url = element.getAttribute(name) ?? '';
  const scheme = /^([a-z][a-z\d+.-]*):/i.exec(url.replace(/[^!-~]/g, ''))?.[1];
  return !/^(javascript|vbscript|data|blob)$/i.test(scheme ?? '') && { [name]: url, alt: element.getAttribute('alt') };
};

/** Nothing in this document runs or loads. */
const inert = document.implementation.createHTMLDocument();

function inertly(html: string) {
  const root = inert.createElement('div');
  root.innerHTML = html;
  return root;
}

const UNEDITABLE = 'table, figure, iframe, video, audio, object, embed, dl, details, hr';
const isUneditable = (element?: Element | null): boolean => {
  if (!element?.matches('p, div')) return Boolean(element?.matches(UNEDITABLE));
  // A film often has a paragraph to itself.
  const [film, ...others] = element.children;
  return !others.length && isUneditable(film) && element.textContent?.trim() === film?.textContent?.trim();
};

/** What the texts from the app hold. What is pasted from elsewhere would go to the site with the member's rights. */
const known = new Set<string>();

/** Goes back to the site as it came. */
const uneditable: NodeSpec = {
  group: 'block',
  // A letter that is typed would take the place of a selected one.
  selectable: false,
  attrs: { html: {} },
  parseDOM: [
    { tag: `${UNEDITABLE}, p, div`, priority: 60, getAttrs: ({ outerHTML: html }) => known.has(html) && { html } },
  ],
  toDOM: ({ attrs }) => inertly(attrs.html).firstElementChild!,
};

/** In the editor it is a box with its words or its address. Its own elements would run there. */
export function drawBox({ attrs }: Node) {
  // The words of a table's cells would run together.
  const content = inertly(attrs.html.replaceAll('<', ' <'));
  const dom = document.createElement('div');
  dom.className = 'box';
  dom.textContent = content.textContent?.trim() || (content.querySelector('[src]')?.getAttribute('src') ?? '');
  return { dom };
}

// The toolbar offers no headings, pictures, underlining, striking or inline code. They are known all the same, so
// that editing what was written on the site doesn't lose them.
const nodes = {
  doc: { content: 'block+' },
  uneditable,
  paragraph: { group: 'block', content: 'inline*', ...tagged('p', 'div') },
  blockquote: { group: 'block', content: 'block+', defining: true, ...tagged('blockquote') },
  ordered: { ...orderedList, group: 'block', content: 'item+' },
  bullet: { ...bulletList, group: 'block', content: 'item+' },
  item: { ...listItem, content: 'block+' },
  codeBlock: { group: 'block', content: 'text*', marks: '', code: true, defining: true, ...tagged('pre') },
  heading: {
    group: 'block',
    content: 'inline*',
    attrs: { level: { default: 1 } },
    parseDOM: [1, 2, 3, 4, 5, 6].map((level) => ({ tag: `h${level}`, attrs: { level } })),
    toDOM: ({ attrs }) => [`h${attrs.level}`, 0],
  },
  text: { group: 'inline' },
  lineBreak: {
    group: 'inline',
    inline: true,
    selectable: false,
    linebreakReplacement: true,
    leafText: () => '\n',
    parseDOM: [{ tag: 'br' }],
    toDOM: () => ['br'],
  },
  image: {
    group: 'inline',
    inline: true,
    attrs: { src: {}, alt: { default: null } },
    parseDOM: [{ tag: 'img[src]', getAttrs: address('src') }],
    toDOM: ({ attrs }) => ['img', attrs],
  },
  ...mentionBolt,
} satisfies Record<string, NodeSpec>;

const marks = {
  link: {
    attrs: { href: {} },
    inclusive: false,
    parseDOM: [{ tag: 'a[href]', getAttrs: address('href') }],
    toDOM: ({ attrs }) => ['a', attrs, 0],
  },
  bold: {
    ...tagged('strong'),
    parseDOM: [
      { tag: 'strong' },
      // What is copied from some word processors is wrapped in one that isn't bold.
      { tag: 'b', getAttrs: ({ style }) => style.fontWeight !== 'normal' && null },
    ],
  },
  italic: tagged('em', 'i'),
  underline: tagged('u'),
  strike: tagged('s', 'del'),
  code: tagged('code'),
} satisfies Record<string, MarkSpec>;

export const schema = new Schema({ nodes, marks });

// In HTML a line that is empty, or ends in a break, needs one more break to be seen. The editor's document doesn't.
const endsInBreak = (block: Element) => block.lastChild?.nodeName === 'BR';

export function fromHtml(html: string): Node {
  const root = inertly(html);
  const isOutside = (element: Element) => !element.closest(UNEDITABLE);
  // Unwrapping the first and last paragraph of a quote leaves an empty one behind.
  for (const leftover of root.querySelectorAll('blockquote > p:empty')) if (isOutside(leftover)) leftover.remove();
  for (const block of root.querySelectorAll('p, div, li')) {
    if (endsInBreak(block) && isOutside(block)) block.lastChild?.remove();
  }
  for (const element of root.querySelectorAll(`${UNEDITABLE}, p, div`)) {
    if (isUneditable(element)) known.add(element.outerHTML);
  }
  const doc = DOMParser.fromSchema(schema).parse(root);
  // The cursor can't stand in a box, and somebody may want to write above or below it.
  const line = schema.nodes.paragraph.create();
  let { content } = doc;
  if (doc.firstChild?.type === schema.nodes.uneditable) content = content.addToStart(line);
  if (doc.lastChild?.type === schema.nodes.uneditable) content = content.addToEnd(line);
  return doc.copy(content);
}

export function toHtml(doc: Node): string {
  const root = inert.createElement('div');
  DOMSerializer.fromSchema(schema).serializeFragment(doc.content, { document: inert }, root);
  const [first, last] = [root.firstElementChild, root.lastElementChild];
  if (first?.matches('p:empty') && isUneditable(first.nextElementSibling)) first.remove();
  if (last?.matches('p:empty') && isUneditable(last.previousElementSibling)) last.remove();
  for (const line of root.querySelectorAll('p')) {
    if ((!line.firstChild || endsInBreak(line)) && !line.closest(UNEDITABLE)) line.append(inert.createElement('br'));
  }
  return root.innerHTML;
}
