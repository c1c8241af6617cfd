import { memo, useContext, useEffect, useEffectEvent, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { isAndroid } from '@/platform/os';
import { useTheme } from '@/ui/theme';
import { connectEditor, type EditorHandle } from './connection';
import { RichTextContext, useInitialText } from './context';
import { EditorPage } from './EditorPage';
import { useAutoFocus, useCover, useKeyboardFocus } from './focus';
import { filterInitialHtmlForRichText, isEmptyHtml, withoutTags } from './html';
import type { Dimensions, Events } from './protocol';
import { placeholderColor, useLookOfPage, type EditorTheme } from './useLookOfPage';

export interface RichTextEditorProps {
  textInputRef?: Ref<EditorHandle>;
  initialHtml?: string;
  placeholder?: string;
  /** Comes after the app's own style sheets. */
  css?: string;
  theme?: EditorTheme;
  editable?: boolean;
  autoFocus?: boolean;
  /** As high as its text; otherwise as high as `style` says. */
  autoSize?: boolean;
  minHeight?: number;
  maxHeight?: number;
  style?: StyleProp<ViewStyle>;
  webViewStyles?: StyleProp<ViewStyle>;
  /** Shows the editor at once on Android too. Custom code relies on this spelling. */
  skipWaitForIntractionManager?: boolean;
  onDimensionsChange?: (dimensions: Dimensions) => void;
  onSelectionChange?: (selection: Events['selection-change']) => void;
  onFocus?: () => void;
  onBlur?: () => void;
}

const LINE_HEIGHT = 22;
const LONGEST_HIDDEN = 1000;

/** A web view that is drawn while its screen slides in makes Android stutter. */
function useIsHidden(waits: boolean) {
  const [isHidden, setHidden] = useState(waits);
  useEffect(() => {
    if (!isHidden) return undefined;
    const show = () => setHidden(false);
    const timer = setTimeout(show, LONGEST_HIDDEN);
    const idle = globalThis.requestIdleCallback?.(show);
    return () => {
      clearTimeout(timer);
      globalThis.cancelIdleCallback?.(idle);
    };
  }, [isHidden]);
  return isHidden;
}

/** Keeps the screen's shared text in step with the editor. */
function useSharedText(editor: EditorHandle, initialHtml = '') {
  const shared = useContext(RichTextContext);
  useInitialText(initialHtml);
  useEffect(
    () =>
      editor.on('html-change', ({ html }) => {
        const isEmptied = isEmptyHtml(shared.get().text) && !isEmptyHtml(html);
        shared.setText(html);
        if (isEmptied) editor.resetKeyboard();
      }),
    [editor, shared],
  );

  const shownHtml = useRef(initialHtml);
  useEffect(() => {
    if (shownHtml.current !== initialHtml) editor.restart(filterInitialHtmlForRichText(initialHtml));
    shownHtml.current = initialHtml;
  }, [editor, initialHtml]);
}

/** Tells the caller and the screen what happens in the editor. Returns the size of its content. */
function useReports(editor: EditorHandle, props: RichTextEditorProps) {
  const { setDimensions } = useContext(RichTextContext);
  const [size, setSize] = useState<Dimensions>();
  const onSize = useEffectEvent((next: Dimensions) => {
    if (next.height === size?.height && next.width === size.width) return;
    setSize(next);
    props.onDimensionsChange?.(next);
    setDimensions(next);
  });
  const onSelection = useEffectEvent((selection: Events['selection-change']) => props.onSelectionChange?.(selection));
  const onFocus = useEffectEvent(() => props.onFocus?.());
  const onBlur = useEffectEvent(() => props.onBlur?.());

  useEffect(() => {
    const ends = [
      editor.on('size-change', (next) => onSize(next)),
      editor.on('selection-change', (selection) => onSelection(selection)),
      editor.on('focus', () => onFocus()),
      editor.on('blur', () => onBlur()),
    ];
    return () => ends.forEach((end) => end());
  }, [editor]);
  return size;
}

/** Where members write. Its screen is wrapped in `withRichText`, and reads the text from there. */
export const RichTextEditor = memo(function RichTextEditor(props: RichTextEditorProps) {
  const { textInputRef, initialHtml, placeholder = '', css = '', theme, autoSize = true, minHeight, maxHeight } = props;
  const { global, colors } = useTheme();
  const [connection] = useState(() => connectEditor(filterInitialHtmlForRichText(initialHtml)));
  const editor = connection.handle;
  const isEditable = props.editable !== false;
  const look = useLookOfPage(placeholder, css, theme);

  useImperativeHandle(textInputRef, () => editor, [editor]);
  useEffect(() => connection.setLook(look), [connection, look]);
  useEffect(() => editor.enable(isEditable), [editor, isEditable]);
  useSharedText(editor, initialHtml);
  useKeyboardFocus(editor);
  useCover(connection);
  useAutoFocus(editor, Boolean(props.autoFocus) && isEditable);
  const size = useReports(editor, props);
  const height = size?.height || LINE_HEIGHT;
  const isHidden = useIsHidden(isAndroid && !props.skipWaitForIntractionManager);

  // A web view that is fully opaque can crash Android during a transition.
  const pageStyle = { opacity: isHidden ? 0 : 0.99, backgroundColor: theme?.background ?? colors.bodyFrontBg };
  return (
    <View
      style={[autoSize && { height }, props.style, minHeight ? { minHeight } : null, maxHeight ? { maxHeight } : null]}
    >
      <EditorPage
        connection={connection}
        scrollEnabled={!autoSize || height > (maxHeight ?? Infinity)}
        style={[pageStyle, props.webViewStyles]}
      />
      {!size && !withoutTags(initialHtml ?? '') && (
        // The page shows its own once it has loaded.
        <Text
          aria-hidden
          numberOfLines={1}
          style={[global.text, styles.placeholder, { color: placeholderColor(colors, theme) }]}
        >
          {placeholder}
        </Text>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  placeholder: { position: 'absolute', start: 0, end: 0, lineHeight: LINE_HEIGHT, pointerEvents: 'none' },
});
