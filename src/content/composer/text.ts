import { stripHTMLTags } from '@/lib/text';
import { changeAround, withoutTags } from '../editor/html';
import type { EditorHandle } from '../editor/connection';
import { editorIn, type InputRef } from '../editor/inputRef';

// The site keeps text in `p` blocks. The editor is given `div` blocks, and may report either kind.

/** The editor's HTML as the site takes it. A text that begins with a link or a mention is posted without tags. */
export function formatTextToPost(html: string): string {
  if (/^<a\b/.test(html)) return withoutTags(html);
  const areLines: boolean[] = [];
  const toParagraph = (tag: string) => {
    if (tag !== '</div>') areLines.push(tag === '<div>');
    // One with attributes holds a film or the like, and stays.
    const isLine = tag === '</div>' ? areLines.pop() !== false : areLines.at(-1);
    return isLine ? tag.replace('div', 'p') : tag;
  };
  const text = changeAround(html, (part) =>
    part.replaceAll(/<div\b[^<>]*>|<\/div>/g, toParagraph).replaceAll('<p><br></p>', '<p></p>'),
  );
  const firstTag = text.indexOf('<');
  return firstTag > 0 && text.endsWith('>') ? `<p>${text.slice(0, firstTag)}</p>${text.slice(firstTag)}` : text;
}

/** Code as a whole, and every tag that doesn't stand within a line, as links and bold text do. */
const BLOCKS =
  /(<pre\b[^]*?(?:<\/pre>|$)|<(?!\/?(?:a|abbr|b|code|del|em|font|i|img|ins|mark|s|small|span|strong|sub|sup|u)\b)[a-z/][^<>]*>)/i;

function withoutOuterBreaks(text: string) {
  const indent = text.length - text.trimStart().length;
  const rest = text.slice(text.lastIndexOf('\n', indent) + 1);
  const end = rest.indexOf('\n', rest.trimEnd().length);
  return end < 0 ? rest : rest.slice(0, end);
}

/**
 * Posted HTML as the editor takes it. Line feeds beside a block mean nothing, but all others are the lines of a text
 * that was typed without blocks.
 */
export const formatTextForDisplay = (html: string): string =>
  changeAround(html, (text) =>
    text
      .replaceAll('\r', '')
      .split(BLOCKS)
      .map((part, at) => (at % 2 ? part : withoutOuterBreaks(part).replaceAll('\n', '<br>')))
      .join('')
      .replaceAll('<p></p>', '<p><br></p>')
      .replaceAll('<p>', '<div>')
      .replaceAll('</p>', '</div>'),
  );

/** Puts a mention and a space at the cursor, in the place of the `typedLength` characters before it. */
export async function addMention(textInputRef: InputRef | undefined, value: string, typedLength = 0) {
  const editor = editorIn(textInputRef);
  if (!editor) return;
  const cursor = (await editor.getSelection())?.index ?? 0;
  const start = Math.max(0, cursor - typedLength);
  if (start < cursor) editor.deleteText(start, cursor - start);
  editor.insertEmbed(start, 'mention', { value, denotationChar: '@' });
  editor.insertText(start + 1, ' ');
  editor.setSelection(start + 2, 0);
}

/** Begins the text with a mention or with none, in the place of the one before. What else is written stays. */
export async function startWithMention(editor: EditorHandle, value?: string, before?: string) {
  const [first] = before ? await editor.getContents(0, 1) : [];
  const begun = typeof first?.insert === 'object' ? first.insert.mention?.value : undefined;
  if (before && begun === before) editor.deleteText(0, 2);
  if (!value) return;
  editor.insertEmbed(0, 'mention', { value, denotationChar: '@' });
  editor.insertText(1, ' ');
  // An index beyond the text means its end.
  editor.setSelection(Number.MAX_SAFE_INTEGER, 0);
}

/** To compare texts in spite of their markup, which the site and the editor write apart. */
export const wordsIn = (html: string) => stripHTMLTags(html).replace(/&nbsp;|\s/g, '');

/** Whether there is nothing but white space and empty lines. */
export const isBlank = (html: string): boolean =>
  html.replace(/\s|&nbsp;/g, '').replace(/<(p|div)>(<br>)?<\/\1>/g, '') === '';
