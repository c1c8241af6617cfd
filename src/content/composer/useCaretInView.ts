import { useRef, type ComponentRef, type RefObject } from 'react';
import type { ScrollView } from 'react-native';
import { NAV_HEIGHT } from '@/ui/theme';
import type { EditorHandle } from '../editor/connection';
import { RICH_TOOLBAR_HEIGHT } from './sizes';
import type { ComposerPageApi } from './types';

/** For an editor that grows inside a scrolling `page`: `revealCaret` scrolls to where the member is writing. */
export function useCaretInView(editor: RefObject<EditorHandle | null>, { mediaViewHeight }: ComposerPageApi) {
  const page = useRef<ComponentRef<typeof ScrollView>>(null);

  async function revealCaret() {
    const selection = await editor.current?.getSelection();
    const caret = selection && (await editor.current?.getBounds(selection.index));
    if (!caret) return;
    page.current?.scrollTo({ y: Math.max(0, caret.bottom - NAV_HEIGHT - RICH_TOOLBAR_HEIGHT - mediaViewHeight) });
  }

  return { page, revealCaret };
}
