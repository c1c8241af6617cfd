/** Words and what separates them, in turn. Tags other than a bare paragraph's stay inside their word. */
const split = (text: string) => text.split(/(\s+|<p>|<\/p>)/);

const withPlainSpaces = (text: string) => text.replaceAll('&nbsp;', ' ');
const isParagraph = (token: string) => token.includes('<p>') || token.includes('</p>');
const hasSpace = (token = '') => /\s/.test(token);

/** Compares the two from their beginning. */
function scan(before: string[], after: string[]) {
  let found: string | undefined;
  let position = 0;
  let isSpaceChanged = false;

  for (const [at, token] of after.entries()) {
    const old = before[at];
    const isWord = token !== '' && !isParagraph(token);
    if (hasSpace(token) && hasSpace(old) && token.length !== old?.length) {
      isSpaceChanged = true;
      [found, position] = [token, at];
    } else if (isWord && token.trim() !== old?.trim()) {
      [found, position] = [token, at];
      if (isSpaceChanged) break;
    } else if (!isParagraph(token) && found !== undefined) {
      break;
    } else if (isWord) {
      position = at;
    }
  }
  return { currentWord: position, change: found ?? after[position] ?? '' };
}

function findChange(before: string[], after: string[], current: number) {
  const last = after.length - 1;
  const [word = '', next] = after.slice(current, current + 2);
  const isChanged = before[current] !== after[current];

  const isSameWord = before.length === after.length && isChanged && (current === last || word.trim() !== '');
  if (isSameWord) return { currentWord: current, change: word };

  const isNewAtEnd = !isChanged && next && next !== before[current + 1] && current + 1 === last;
  return isNewAtEnd ? { currentWord: last, change: next } : scan(before, after);
}

/** Tells which word of a text is being edited, from nothing but the text's changes. */
export class WordTracker {
  text: string;
  /** Its position among the words and separators. */
  currentWord: number;
  plainText: boolean;

  constructor({ text = '', currentWord = 0, plainText = false } = {}) {
    this.text = withPlainSpaces(text);
    this.currentWord = Number.isFinite(currentWord) ? currentWord : split(this.text).length - 1;
    this.plainText = plainText;
  }

  onTextChange(newText: string): { currentWord: number; change: string } {
    const text = withPlainSpaces(newText);
    const found = findChange(split(this.text), split(text), this.currentWord);
    this.currentWord = found.currentWord;
    this.text = text;
    return found;
  }

  /** The text with another word in the place of the edited one. After the last word, writing goes on with a space. */
  replaceWord(word: string, index?: number): string {
    const tokens = split(this.text);
    const position = index || this.currentWord;
    const space = this.plainText ? ' ' : '&nbsp;';
    tokens[position] = position === tokens.length - 1 ? word + space : word;
    return tokens.join('');
  }
}
