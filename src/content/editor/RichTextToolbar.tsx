/*
 * Draws a row of format buttons for an editor that lives in a web view, and a dialog that adds
 * links. Presses go out as commands on the editor's handle, and the buttons light up from the
 * formats that the page reports back, not from the press itself. Links take a longer way: the
 * selection is read, the dialog opens with it, and what the dialog returns is written at that
 * range.
 */
import { useEffect, useRef, useSyncExternalStore } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Icon, type GlyphName, type IconRecord } from '@/ui/icons';
import { useLook, type Look } from '@/ui/theme/look';
import type { EditorHandle } from './connection';
import { useSetText } from './context';
import { InsertLink, type InsertLinkHandle, type Link } from './InsertLink';
import type { Format } from './protocol';
import { editorIn, useEditor, type InputRef } from './inputRef';

const glyph = (fontIconName: GlyphName) => ({ icon: { fontIconName, weight: 400 } });

export const richTextIconSets: Record<Format, { icon: IconRecord }> = {
  bold: glyph('bold'),
  italic: glyph('italic'),
  ordered: glyph('list-number'),
  bullet: glyph('list'),
  blockquote: glyph('quote-right'),
  link: glyph('link'),
  'code-block': glyph('code'),
};

const options = ['bold', 'italic', 'ordered', 'bullet', 'blockquote', 'link', 'code-block'] as const;

const RETRY_DELAY = 500;

interface IconProps {
  source: { icon: IconRecord };
  style: { height: number; tintColor?: string };
}

export const RichTextToolbarIcon = ({ source, style }: IconProps) => (
  <Icon icon={source.icon} size={style.height} tintColor={style.tintColor} rtlStyleFix="handled" />
);

interface RowProps extends Look {
  editor: EditorHandle;
  iconColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
  onLink: () => void;
}

function FormatRow({ editor, iconColor, containerStyle, onLink, ...look }: RowProps) {
  const { t, colors } = useLook(look);
  // `getFormats` hands out the same array until a format-change event replaces it, which keeps
  // React from redrawing without end.
  const active = useSyncExternalStore((redraw) => editor.on('format-change', redraw), editor.getFormats);
  const press = (format: Format) => {
    // A link needs an address first, and the page's table of toggles has no entry for it, so it
    // must not get as far as `toggleFormat`.
    if (format === 'link') return onLink();
    if (!editor.isFocused()) editor.focus();
    editor.toggleFormat(format);
  };

  return (
    <View role="toolbar" style={[styles.row, { backgroundColor: colors.bodyFrontBg }, containerStyle]}>
      {options.map((format) => (
        <Pressable
          key={format}
          role="checkbox"
          aria-label={t(`editor:${format}`)}
          aria-checked={active.includes(format)}
          onPress={() => press(format)}
          style={styles.target}
        >
          <View style={styles.button}>
            {active.includes(format) && <View style={[styles.overlay, { backgroundColor: iconColor }]} />}
            <RichTextToolbarIcon source={richTextIconSets[format]} style={{ height: 20, tintColor: iconColor }} />
          </View>
        </Pressable>
      ))}
    </View>
  );
}

interface Props extends Look {
  textInputRef?: InputRef;
  iconColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
  visible?: boolean;
}

/** The row of formats, with the dialog for links. */
export function RichTextToolbar({ textInputRef, iconColor, containerStyle, visible = false, ...look }: Props) {
  const { colors } = useLook(look);
  const editor = useEditor(textInputRef);
  const { setText } = useSetText();
  const dialog = useRef<InsertLinkHandle>(null);
  const retry = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(retry.current), []);

  async function askForLink() {
    const current = editorIn(textInputRef);
    if (!current) return;
    const range = await current.getSelection();
    // Leaves at most one retry pending when the button is pressed twice.
    clearTimeout(retry.current);
    // The page answers null while it lacks the focus. So the editor is focused and the whole
    // question put again after 500 ms, repeatedly if need be.
    if (!range) {
      current.focus();
      retry.current = setTimeout(() => void askForLink(), RETRY_DELAY);
    } else if (range.length === 0) {
      dialog.current?.setModalVisible(true, '', '', range);
    } else {
      // The first run alone fills the title, so for a selection that is partly bold the dialog
      // shows the text up to the change of format; the range still covers the whole selection. A
      // mention comes as an object and opens no dialog.
      const [first] = await current.getContents(range.index, range.length);
      if (typeof first?.insert !== 'string' || !first.insert) return;
      dialog.current?.setModalVisible(true, first.insert, first.attributes.link, range);
    }
  }

  // Without a URL nothing is written and the editor just gets the focus back. With a cursor at 4
  // and the title `this`, the text goes in at 4 and the cursor ends at 4 + 4 = 8; with a selection
  // of 3 at 4, the title is ignored and the cursor ends at 7.
  async function insertLink({ title, url, rangeText: { index, length } }: Link) {
    if (editor && url) {
      if (length) await editor.formatText(index, length, { link: url });
      else {
        editor.insertText(index, title, { link: url });
        setText(await editor.getHtml());
      }
      // Behind the link: with a selection, the next letter would replace it.
      editor.setSelection(index + (length || title.length), 0);
    }
    editor?.focus();
  }

  return (
    <>
      {visible && editor && (
        <FormatRow
          {...look}
          editor={editor}
          iconColor={iconColor ?? colors.textIconColor}
          containerStyle={containerStyle}
          onLink={() => void askForLink()}
        />
      )}
      <InsertLink
        {...look}
        ref={dialog}
        color={colors.textColor}
        placeholderColor={colors.placeholderColor}
        onDone={(link) => void insertLink(link)}
        onCancel={() => editor?.focus()}
        // A closing dialog puts the keyboard away, which may take the focus from the editor again.
        onClosed={() => editor?.focus()}
      />
    </>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', flexDirection: 'row', alignItems: 'center' },
  target: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center' },
  button: { width: 25, height: 25, alignItems: 'center', justifyContent: 'center' },
  overlay: { position: 'absolute', inset: -3, borderRadius: 6, opacity: 0.2 },
});
