import { Parser, type Handler } from 'htmlparser2';
import { escapeHtml } from '@/lib/escape';
import { beginningOf } from '@/lib/text';
import { emojiOf, htmlParserOptions } from './parsing';

interface Rules {
  tags: Set<string>;
  keepsAttribute: (tag: string, name: string) => boolean;
  /** How many characters of text are kept. */
  size?: number;
}

const setOf = (names: string) => new Set(names.split(' '));

const voidTags = setOf('br hr img wbr col');
/** What these hold is no text for a reader. */
const unreadTags = setOf('script style noscript template textarea option title iframe object svg audio video');

/**
 * The text with at most `room` characters, the ellipsis among them. It ends with a whole word, unless that is as long as
 * an address or the text of a language without spaces. No half of an emoji stays.
 */
function cut(text: string, room: number) {
  if (room <= 0) return '';
  const kept = beginningOf(text, room - 1);
  const words = /\s/.test(text.charAt(room - 1)) ? kept : kept.replace(/\s+\S{0,20}$/, '');
  return `${words.trimEnd()}…`;
}

/** The HTML with only what the rules keep, and every tag closed. Of other tags the text stays. */
function filterHtml(html: string, { tags, keepsAttribute, size = Infinity }: Rules): string {
  const parts: string[] = [];
  const open: string[] = [];
  let unreadDepth = 0;
  let room = size;
  let isCut = false;
  // Where the last text stands, to end it in an ellipsis when it filled the room exactly.
  let last = { at: 0, text: '' };

  const handler: Partial<Handler> = {
    onopentag(tag, attributes) {
      const emoji = emojiOf(tag, attributes);
      if (emoji) return handler.ontext?.(emoji);
      if (unreadTags.has(tag)) unreadDepth += 1;
      if (unreadDepth || !tags.has(tag)) return;
      const kept = Object.entries(attributes).filter(([name]) => keepsAttribute(tag, name));
      parts.push(`<${tag}${kept.map(([name, value]) => ` ${name}="${escapeHtml(value)}"`).join('')}>`);
      if (!voidTags.has(tag)) open.push(tag);
    },
    ontext(text) {
      if (unreadDepth || isCut) return;
      // Line breaks between tags aren't seen, so they don't count.
      if (text.includes('\n') && !text.trim()) return void parts.push(text);
      if (text.length <= room) {
        last = { at: parts.push(escapeHtml(text)) - 1, text };
        room -= text.length;
        return;
      }
      if (room > 0) parts.push(escapeHtml(cut(text, room)));
      else if (last.text) parts[last.at] = escapeHtml(cut(last.text, last.text.length));
      isCut = true;
      parser.pause();
    },
    onclosetag(tag) {
      if (unreadTags.has(tag)) unreadDepth -= 1;
      else if (!unreadDepth && open.at(-1) === tag) parts.push(`</${open.pop()}>`);
    },
  };
  const parser = new Parser(handler, htmlParserOptions);
  parser.end(html);
  return parts.join('') + open.reduce((ends, tag) => `</${tag}>${ends}`, '');
}

const textTags =
  'a abbr article b blockquote br caption code del details div em h1 h2 h3 h4 h5 h6 hr i ins kbd li main mark ol p ' +
  'pre section span strike strong sub summary sup table tbody td th thead tr ul figure';

const textRules: Rules = {
  tags: setOf(`${textTags} cite dd dl dt figcaption q s small tfoot time u wbr`),
  keepsAttribute: (tag, name) => ['class', 'id', 'dir', 'colspan'].includes(name) || (tag === 'a' && name === 'href'),
};

/** Only text and links: no pictures, frames, players or styles. */
export const sanitizeHtml = (html: string): string => filterHtml(html, textRules);

const styledRules: Rules = { ...textRules, keepsAttribute: (_tag, name) => ['class', 'style', 'href'].includes(name) };

/** Text and links, with the styles that an author gave to single words. */
export const sanitizeStyledHtml = (html: string): string => filterHtml(html, styledRules);

const shortRules: Rules = {
  tags: setOf(`${textTags} img`),
  keepsAttribute: (tag, name) =>
    name === 'class' ? ['a', 'p', 'div', 'span'].includes(tag) : tag === 'a' && name === 'href',
};

/** The beginning of the HTML, with at most `size` characters of text. Pictures lose their address. */
export const truncateHtml = (html: string, size: number): string => filterHtml(html, { ...shortRules, size });
