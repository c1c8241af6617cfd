// What the app and the editor's page say to each other.

/** A stretch of the text. A character, an embed and the end of a line take one position each. */
export type Range = { index: number; length: number };
export type Dimensions = { height: number; width: number };
export type Bounds = { top: number; bottom: number; left: number; right: number };

export type Format = 'bold' | 'italic' | 'ordered' | 'bullet' | 'blockquote' | 'link' | 'code-block';
export type TextFormats = { bold?: boolean; italic?: boolean; link?: string };

export type Mention = { value: string; denotationChar: string };
/** Neighbouring characters of the same formats, or one embed. */
export type Run = { insert: string | { mention?: Mention }; attributes: TextFormats };

export type Look = { css: string; placeholder: string; isRtl: boolean };

export interface Commands {
  /** Shows the first text. That is no edit, so no change is reported. */
  start(html: string): void;
  setLook(look: Look): void;
  focus(): void;
  blur(): void;
  enable(isEnabled: boolean): void;
  /** Reports the size again. */
  refresh(): void;
  /** Makes the keyboard forget the word that it was helping with. */
  resetKeyboard(): void;
  /** Replaces everything by this HTML. */
  setText(html: string): void;
  setSelection(index: number, length?: number): void;
  insertText(index: number, text: string, formats?: TextFormats): void;
  insertEmbed(index: number, type: 'mention', value: Mention): void;
  deleteText(index: number, length: number): void;
  formatText(index: number, length: number, formats: TextFormats): void;
  /** Switches a format on or off at the selection. */
  toggleFormat(format: Exclude<Format, 'link'>): void;

  hasFocus(): boolean;
  /** There is none while the editor has no focus. */
  getSelection(): Range | null;
  getContents(index: number, length: number): Run[];
  getHtml(): string;
  /** Where a position is drawn, from the editor's top left corner. */
  getBounds(index: number): Bounds;
}

export interface Events {
  'html-change': { html: string };
  'size-change': Dimensions;
  'selection-change': { range: Range };
  'format-change': { formats: Format[] };
  focus: null;
  blur: null;
}

/** A request with a key is answered under that key. */
export type Request = { command: keyof Commands; args: unknown[]; key?: number };

export type PageEvent = { [Name in keyof Events]: { type: 'event'; name: Name; data: Events[Name] } }[keyof Events];
export type PageMessage = PageEvent | { type: 'ready' } | { type: 'answer'; key: number; value: unknown };
