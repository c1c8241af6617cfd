import { Tokenizer, type Handler, type ParserOptions, type TokenizerCallbacks } from 'htmlparser2';

/** Real pages nest up to some 60 elements. Phones run out of stack at about 110, where a browser has plenty left. */
const DEEPEST = 64;

/** What the parser has open, the innermost first. Its types don't show this. */
interface OpenElements {
  stack: string[];
  foreignContext: boolean[];
  cbs: Partial<Handler>;
}

/**
 * Lets the parser close the innermost element before it opens one that would lie too deep. All text stays, in its order.
 * It also spares the parser long lists of open elements, which take Hermes seconds.
 */
class ShallowTokenizer extends Tokenizer {
  constructor(options: ParserOptions, parser: TokenizerCallbacks) {
    super(options, parser);
    const open = parser as unknown as OpenElements;
    const openTag = parser.onopentagname.bind(parser);
    parser.onopentagname = (start, end) => {
      if (open.stack.length >= DEEPEST) open.cbs.onclosetag?.(open.stack.shift()!, true);
      if (open.foreignContext.length > DEEPEST) open.foreignContext.pop();
      openTag(start, end);
    };
  }
}

/** For whatever parses HTML that others wrote. */
export const htmlParserOptions = { Tokenizer: ShallowTokenizer };

/** The emoji in place of which WordPress or an editor sends a picture. A site's own emoji have names, and stay pictures. */
export const emojiOf = (tag: string, { class: names = '', alt = '' }: Record<string, string>): string | undefined =>
  tag === 'img' && names.includes('emoji') && !/[a-z]/i.test(alt) ? alt : undefined;

/** What costs a phone as much as many other elements. */
const weights = new Map([
  ['iframe', 50],
  ['video', 50],
  ['audio', 50],
  ['img', 5],
]);

/** As many elements as one text draws at once. Each becomes some six native views. */
export const MOST_ELEMENTS = 1000;

/** The HTML up to the element that would be one too many. */
export function firstElements(html: string, most: number): string {
  let room = most;
  for (const { 1: tag = '', index } of html.matchAll(/<([a-z][^\s/>]*)/gi)) {
    room -= weights.get(tag.toLowerCase()) ?? 1;
    if (room < 0) return html.slice(0, index);
  }
  return html;
}
