import { useRef, type ComponentRef, type RefObject } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';
import { GUTTER, NAV_HEIGHT } from '@/ui/theme';
import type { EditorHandle } from '../editor/connection';
import { RICH_TOOLBAR_HEIGHT } from './sizes';
import type { ComposerPageApi } from './types';

/** For an editor that grows inside a scrolling `page`: `revealCaret` scrolls to where the member is writing. */
export function useCaretInView(
  editor: RefObject<EditorHandle | null>,
  { mediaViewHeight, bottomOffset }: ComposerPageApi,
) {
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const heights = useRef({ page: Infinity, fields: 0 });

  async function revealCaret() {
    const selection = await editor.current?.getSelection();
    const caret = selection && (await editor.current?.getBounds(selection.index));
    if (!caret) return;
    const usual = NAV_HEIGHT + RICH_TOOLBAR_HEIGHT + mediaViewHeight;
    const room = Math.min(usual, heights.current.page - bottomOffset - 2 * GUTTER);
    page.current?.scrollTo({ y: Math.max(0, heights.current.fields + caret.bottom - room) });
  }

  return {
    page,
    revealCaret,
    /** For a page that may be low, since a high bar or fields above the text take their room. */
    onPageLayout: ({ nativeEvent }: LayoutChangeEvent) => {
      heights.current.page = nativeEvent.layout.height;
      void revealCaret();
    },
    onFieldsLayout: ({ nativeEvent }: LayoutChangeEvent) => {
      heights.current.fields = nativeEvent.layout.height;
    },
  };
}
