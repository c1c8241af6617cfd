import { createContext, use, useEffect, useEffectEvent, useMemo, useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { FormattingRow } from '@/content/composer/toolbar/FormattingRow';
import type { EditorHandle } from '@/content/editor/connection';
import { withRichText } from '@/content/editor/context';
import { RichTextEditor } from '@/content/editor/RichTextEditor';
import { useKeyboard } from '@/ui/device/useKeyboard';
import { useTheme } from '@/ui/theme';

const MIN_HEIGHT = 130;
const ABOVE_KEYBOARD = 50;

/** Scrolls all fields up by a distance. */
export const ScrollFieldsContext = createContext((_distance: number) => {});

interface Props {
  html: string;
  placeholder: string;
  onChange: (html: string) => unknown;
}

const Field = withRichText(({ html, placeholder, onChange }: Props) => {
  const { colors } = useTheme();
  const editor = useRef<EditorHandle>(null);
  const [initialHtml] = useState(html);
  const [isFocused, setFocused] = useState(false);
  const theme = useMemo(() => ({ background: colors.bodyBg }), [colors.bodyBg]);
  const scrollFields = use(ScrollFieldsContext);
  const box = useRef<ComponentRef<typeof View>>(null);
  const { keyboardShown, coordinates } = useKeyboard();

  const tell = useEffectEvent((next: string) => next !== html && onChange(next));
  useEffect(() => editor.current?.on('html-change', (change) => tell(change.html)), []);

  // iPhones lift only their own fields above the keyboard, not those of a web page.
  async function revealCaret() {
    const selection = keyboardShown && isFocused && (await editor.current?.getSelection());
    const caret = selection && (await editor.current?.getBounds(selection.index));
    if (!caret) return;
    box.current?.measureInWindow((_x, y) => {
      const covered = y + caret.bottom + ABOVE_KEYBOARD - coordinates.end.screenY;
      if (covered > 0) scrollFields(covered);
    });
  }
  const reveal = useEffectEvent(revealCaret);
  useEffect(() => void reveal(), [keyboardShown, isFocused]);

  return (
    <>
      <View ref={box} style={[styles.box, { backgroundColor: colors.bodyBg }]}>
        <RichTextEditor
          textInputRef={editor}
          initialHtml={initialHtml}
          placeholder={placeholder}
          minHeight={MIN_HEIGHT}
          theme={theme}
          css={`
            body,
            p,
            table {
              background: ${colors.bodyBg};
              border: none;
            }
            p {
              color: ${colors.textColor};
            }
            [contenteditable] {
              min-height: ${MIN_HEIGHT}px;
            }
          `}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          onSelectionChange={() => void revealCaret()}
        />
      </View>
      {/* It is as high without its buttons, so that the fields below stay where they are. */}
      <View style={styles.formats}>
        <FormattingRow textInputRef={editor} visible={isFocused} iconColor={colors.textColor} />
      </View>
    </>
  );
});

/** A text of several lines, with the buttons for its formats below it while it is typed in. */
export const RichTextField = ({ html, placeholder, onChange }: Props) => {
  const [own, setOwn] = useState({ html, version: 0 });
  // The site has another text now. The editor would begin anew with each letter if it took all that it is given.
  if (html !== own.html) setOwn({ html, version: own.version + 1 });
  const take = (typed: string) => {
    setOwn({ ...own, html: typed });
    onChange(typed);
  };
  return <Field key={own.version} {...{ html, placeholder }} onChange={take} />;
};

const styles = StyleSheet.create({
  formats: { height: 48, justifyContent: 'center', overflow: 'hidden' },
  box: { minHeight: 162, borderRadius: 8, paddingVertical: 16, paddingHorizontal: 14 },
});
