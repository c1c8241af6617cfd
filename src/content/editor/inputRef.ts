import { useEffect, useState } from 'react';
import type { EditorHandle } from './connection';

/** What stands in for the editor where members write plain text: a text field, or just a record of its text. */
interface PlainInput {
  text?: string;
  setText?: (text: string) => void;
  focus?: () => void;
  blur?: () => void;
  isFocused?: () => boolean;
}

/** A composer's `textInputRef`. */
export interface InputRef {
  readonly current: EditorHandle | PlainInput | null;
}

export const editorIn = (ref?: InputRef): EditorHandle | null =>
  ref?.current && 'getHtml' in ref.current ? ref.current : null;

/** The editor as state: it may be drawn later than those who talk to it. */
export function useEditor(ref?: InputRef): EditorHandle | null {
  const [editor, setEditor] = useState<EditorHandle | null>(null);
  // oxlint-disable-next-line react/exhaustive-deps, react/set-state-in-effect -- a reference tells nobody that it has changed
  useEffect(() => setEditor(editorIn(ref)));
  return editor;
}

export async function readText(ref?: InputRef): Promise<string> {
  const input = ref?.current;
  return input && 'getHtml' in input ? input.getHtml() : (input?.text ?? '');
}

export function writeText(ref: InputRef | undefined, text: string): void {
  const input = ref?.current;
  if (input?.setText) input.setText(text);
  else if (input) Object.assign(input, { text });
}
