import { createContext, useContext, useEffect, useState, useSyncExternalStore } from 'react';
import type { ComponentType, ReactNode } from 'react';
import { makeListeners } from '@/lib/listeners';
import { isEmptyHtml } from './html';
import type { Dimensions } from './protocol';

interface RichText {
  /** The editor's HTML. */
  text: string;
  /** Of the editor's content. */
  dimensions: Dimensions;
}

/** Kept outside React, so that typing redraws only those who read the text. */
function createRichText() {
  let state: RichText = { text: '', dimensions: { height: 0, width: 0 } };
  let initialText = '';
  const listeners = makeListeners();
  const change = (part: Partial<RichText>) => {
    state = { ...state, ...part };
    listeners.tell();
  };
  return {
    get: () => state,
    subscribe: listeners.add,
    setText: (text: string) => change({ text }),
    /** Sets the text with which the editor opens. */
    start: (text: string) => {
      initialText = text;
      if (state.text !== text) change({ text });
    },
    hasChanged: () => state.text !== initialText,
    setDimensions: (dimensions: Dimensions) => change({ dimensions }),
  };
}

export const RichTextContext = createContext<ReturnType<typeof createRichText>>({
  ...createRichText(),
  setText: () => {},
  start: () => {},
  setDimensions: () => {},
});

export function RichTextProvider({ children }: { children: ReactNode }) {
  const [richText] = useState(createRichText);
  return <RichTextContext value={richText}>{children}</RichTextContext>;
}

/** Gives each instance of a screen a text of its own. */
export const withRichText = <Props extends object>(Screen: ComponentType<Props>) =>
  function WithRichText(props: Props) {
    return (
      <RichTextProvider>
        <Screen {...props} />
      </RichTextProvider>
    );
  };

/** Redraws only when the selected value changes. */
export function useRichTextSlice<Slice>(select: (richText: RichText) => Slice): Slice {
  const { subscribe, get } = useContext(RichTextContext);
  return useSyncExternalStore(subscribe, () => select(get()));
}

/** Sets the text at first, and again whenever another one is given. */
export function useInitialText(initialText = ''): void {
  const { start } = useContext(RichTextContext);
  useEffect(() => start(initialText), [start, initialText]);
}

/** The whole record, for whoever owns the text: it starts with `initialText`. To only read it, see `useText`. */
export function useRichText(initialText = '') {
  const { setText, setDimensions } = useContext(RichTextContext);
  useInitialText(initialText);
  return { ...useRichTextSlice((all) => all), setText, setDimensions };
}

export const useText = () => useRichTextSlice(({ text }) => text);
export const useSetText = () => ({ setText: useContext(RichTextContext).setText });
export const useRichTextHeight = () => useRichTextSlice(({ dimensions }) => dimensions.height);
export const useRichTextIsActive = () => useRichTextSlice(({ text }) => isEmptyHtml(text));
