/*
 * Lays out the scrolling part of an editor: optional fields, the rich text, the link preview, the
 * attachments and an empty rest that can be pressed. The `editor` ref is shared by the text input,
 * the caret hook and that empty rest. Focus, growth of the text and moves of the selection all
 * lead to `revealCaret`, while a change of the keyboard scrolls back to the fields.
 */
import { useEffect, type ReactNode, type RefObject } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { AttachmentStrip } from '@/content/composer/attachments/AttachmentStrip';
import { PageAboveBar } from '@/content/composer/PageAboveBar';
import type { ComposerPageApi } from '@/content/composer/types';
import { useCaretInView } from '@/content/composer/useCaretInView';
import type { EditorHandle } from '@/content/editor/connection';
import { RichTextEditor } from '@/content/editor/RichTextEditor';
import { useKeyboard } from '@/ui/device/useKeyboard';
import { passedByReaders } from '@/ui/react/passedByReaders';
import { GUTTER } from '@/ui/theme';

interface Props {
  api: ComposerPageApi;
  editor: RefObject<EditorHandle | null>;
  initialHtml: string;
  placeholder: string;
  autoFocus?: boolean;
  onFocusChange: (hasFocus: boolean) => void;
  /** Fields above the text, which scroll with it. */
  children?: ReactNode;
}

/** The text with its link preview and attachments, between an editor's header and its bar. */
export function EditorPage({ api, editor, onFocusChange, children, ...text }: Props) {
  // The hook needs both layouts: the page's own and that of the fields, whose height pushes the
  // text down.
  const { page, revealCaret, onPageLayout, onFieldsLayout } = useCaretInView(editor, api);

  // The fields above the text come back into view when the keyboard comes or goes.
  const { keyboardShown } = useKeyboard();
  // A boolean, because `children` may be a new element on each render and would then scroll the
  // page to the top while one types.
  const hasFields = Boolean(children);
  useEffect(() => {
    if (hasFields) page.current?.scrollTo({ y: 0 });
  }, [hasFields, keyboardShown, page]);

  return (
    <PageAboveBar>
      <ScrollView
        ref={page}
        keyboardShouldPersistTaps="always"
        onLayout={onPageLayout}
        contentContainerStyle={[styles.page, { paddingBottom: api.bottomOffset }]}
      >
        <View onLayout={onFieldsLayout}>{children}</View>
        <RichTextEditor
          {...text}
          textInputRef={editor}
          minHeight={88}
          style={styles.editor}
          onFocus={() => {
            // The composer hears of the focus first, then the parent, and the caret is looked for
            // last. Nothing waits for that scrolling.
            api.onInputFocus();
            onFocusChange(true);
            void revealCaret();
          }}
          onBlur={() => onFocusChange(false)}
          onDimensionsChange={() => void revealCaret()}
          onSelectionChange={() => void revealCaret()}
        />
        {api.defaultPreviewRenderer()}
        <AttachmentStrip api={api} gutter={GUTTER} />
        <Pressable {...passedByReaders} onPress={() => editor.current?.focus()} style={styles.page} />
      </ScrollView>
    </PageAboveBar>
  );
}

/**
 * `page` serves twice: the content fills at least the visible height, and the Pressable at the end
 * takes what is left of it, so a press below a short text still focuses the editor.
 */
const styles = StyleSheet.create({ page: { flexGrow: 1 }, editor: { margin: GUTTER } });
