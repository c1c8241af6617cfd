/** A native view, as React asks for it. */
export interface View {
  tag: number;
  name: string;
  props: Record<string, any>;
  /** React's own record of it, which events name. */
  instance: unknown;
  children: View[];
}

/** What the phone's bars take of the window. */
export const insets = { top: 47, left: 0, right: 0, bottom: 34 };

export interface Window {
  width: number;
  height: number;
  scale: number;
  fontScale: number;
}

/** React Native's own names for the views that it draws itself. */
export function normalName(name: string) {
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

/** What a person reads in a view. */
export const textOf = (view: View): string =>
  normalName(view.name) === 'RawText' ? String(view.props['text'] ?? '') : view.children.map(textOf).join('');

/** A paragraph is read as a whole, with the differently styled words in it. */
export const isParagraph = ({ name }: View) => normalName(name) === 'Paragraph';
export const isInput = ({ name }: View) => /TextInput/.test(normalName(name));
