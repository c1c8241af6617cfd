/*
 * Draws a comment bar of one row: picker buttons, an input and a send button, with picked
 * attachments above and the row of formats below. `submitForm` takes the options first and returns
 * a function of the composer's api, so its result can be passed as a render prop. The text lives
 * in the shared rich text state, which `InputBox` writes and `SendButton` reads, while attachments
 * come from the api. `CommentBar` keeps focus and the open formats, and derives one `expanded`
 * value that moves the buttons aside. The bar doesn't empty itself after a send: the screen sets
 * the shared text to ''.
 */
import { useEffect, useEffectEvent, useState, type ComponentRef, type ReactNode, type Ref } from 'react';
import { ActivityIndicator, StyleSheet, TextInput, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useDerivedValue, withTiming } from 'react-native-reanimated';
import { beginningOf } from '@/lib/text';
import { growingInput } from '@/platform/growingInput';
import { dismissKeyboard } from '@/platform/keyboard';
import { isRtl } from '@/platform/layoutDirection';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { IconButton } from '@/ui/icons';
import { textRTLStyleFix } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { EditorHandle } from '../editor/connection';
import { useRichTextSlice, useSetText, useText } from '../editor/context';
import { isEmptyHtml, withoutTags } from '../editor/html';
import { editorIn, type InputRef } from '../editor/inputRef';
import { RichTextEditor } from '../editor/RichTextEditor';
import { AttachmentStrip } from './attachments/AttachmentStrip';
import { BAR_PADDING } from './sizes';
import { ButtonRow } from './toolbar/ButtonRow';
import { FormattingRow } from './toolbar/FormattingRow';
import type { ComposerSubmission, KeyboardOptionsApi } from './types';

/** The text is as it was typed, and documents are given by their ids. */
export type BarSubmission = Pick<ComposerSubmission, 'text' | 'tqMedia' | 'tqVideos' | 'gifParam'> & {
  tqFiles: number[];
};

/**
 * The flag decides which kind of ref fits, and leaving it out means the plain input. `InputBox`
 * tests `options.richTextEnabled` on the object itself, so that TypeScript narrows
 * `options.textInputRef` along with it.
 */
type Input =
  | { richTextEnabled: true; textInputRef?: Ref<EditorHandle> & InputRef }
  | { richTextEnabled?: false; textInputRef?: Ref<ComponentRef<typeof TextInput>> & InputRef };

export type SubmitFormOptions = Input & {
  onSubmit: (submission: BarSubmission) => void;
  placeholder?: string;
  autoFocus?: boolean;
  createLoading?: boolean;
  /** Lets the send button light up when there is something to send. */
  submitEnabled?: boolean;
  hideEditor?: boolean;
  replyHeader?: () => ReactNode;
  /** The input keeps the whole width and never collapses. */
  fixedWidth?: boolean;
  onRichTextToggle?: (isOpen: boolean) => void;
  styles?: { optionsContainer?: StyleProp<ViewStyle>; textInput?: StyleProp<TextStyle> };
};

interface Props {
  options: SubmitFormOptions;
  api: KeyboardOptionsApi;
}

/** A longer text needs the room of the buttons. */
const SHORT_TEXT = 30;
/**
 * Caps both inputs, as a prop of the rich editor and as a style of the plain one.
 */
const MAX_HEIGHT = 120;
/**
 * `ICON` and `SPACING` are also handed to `ButtonRow`, because the animated width below counts on
 * each button taking exactly their sum.
 */
const [ICON, ARROW, SPACING] = [22, 18, 14];
const timing = { duration: 300, easing: Easing.inOut(Easing.ease) };

interface InputBoxProps extends Pick<Props, 'options'> {
  /**
   * Matters to the plain input only; the rich editor shows its whole text.
   */
  isShortened: boolean;
  onFocus: () => void;
}

/**
 * A shortened text is for display: 45 characters are cut at 29 and get three dots, while exactly
 * 30 are shown whole. The field has to hold the full text while it is edited, since `onChangeText`
 * stores whatever the field contains.
 */
function InputBox({ options, isShortened, onFocus }: InputBoxProps) {
  const { t, global, colors } = useLook();
  const text = useText();
  const { setText } = useSetText();
  const { autoFocus, placeholder = t('messages:typeMessage') } = options;
  // Kept from the first render, so that typing, which changes `text`, doesn't hand the editor a
  // new initial value.
  const [initialHtml] = useState(text);

  // Screens empty the bar through the shared text, which the editor only writes.
  const clearEditor = useEffectEvent(() => editorIn(options.textInputRef)?.setText(''));
  // Acts on '' alone, so typed text is never written back into the editor. The effect event reads
  // the current ref without making `options` a dependency, which may be a new object at each
  // render.
  useEffect(() => {
    if (text === '') clearEditor();
  }, [text]);

  return (
    <View style={[styles.box, { borderColor: colors.borderColor }]}>
      {options.richTextEnabled ? (
        <RichTextEditor
          {...{ initialHtml, placeholder, autoFocus, onFocus }}
          textInputRef={options.textInputRef}
          maxHeight={MAX_HEIGHT}
        />
      ) : (
        <TextInput
          {...{ placeholder, autoFocus, onFocus }}
          ref={options.textInputRef}
          multiline
          value={isShortened && text.length > SHORT_TEXT ? `${beginningOf(text, SHORT_TEXT - 1)}...` : text}
          onChangeText={setText}
          placeholderTextColor={colors.placeholderColor}
          style={[global.text, styles.input, growingInput, textRTLStyleFix(), options.styles?.textInput]}
        />
      )}
    </View>
  );
}

function SendButton({ options, api }: Props) {
  const { t, colors } = useLook();
  const text = useText();
  // Takes the button's place and its size, so a second press is impossible while the comment is
  // being created and the row doesn't shift.
  if (options.createLoading) return <ActivityIndicator style={styles.send} />;

  const { tqMedia, tqVideos, tqFiles, gifParam, isUploading } = api;
  const hasText = options.richTextEnabled ? isEmptyHtml(text) : text !== '';
  const hasContent = hasText || Boolean(tqMedia.length || tqVideos.length || tqFiles.length || gifParam);
  // A press during an upload is dropped and not kept for later, so the user has to press again
  // when it is done.
  const send = () => {
    if (isUploading) return;
    options.onSubmit({ text: hasText ? text : '', tqMedia, tqVideos, tqFiles: tqFiles.map(({ id }) => id), gifParam });
  };
  // `submitEnabled` changes the tint and nothing else; without it a press still reaches
  // `onSubmit`.
  return (
    <IconButton
      aria-label={t('editor:send')}
      icon={{ fontIconName: 'paper-plane', weight: 200 }}
      size={28}
      tintColor={
        options.submitEnabled && hasContent && !isUploading ? colors.primaryColor : colors.optionsInactiveColor
      }
      hitSlop={10}
      touchableStyle={styles.send}
      pressHandler={send}
    />
  );
}

function CommentBar({ options, api }: Props) {
  const { fixedWidth = false, richTextEnabled = false, textInputRef } = options;
  const { t, colors } = useLook();
  // Set when the input gets focus and cleared by `collapse` alone. Losing the keyboard in another
  // way leaves the bar as it is.
  const [focused, setFocused] = useState(false);
  const [isFormatting, setFormatting] = useState(false);
  // Counts what the reader sees: `<b>hi</b>` is 2 characters here, not 9, and `&nbsp;` counts for
  // nothing.
  const isLong = useRichTextSlice(({ text }) => withoutTags(text.replaceAll('&nbsp;', '')).length > SHORT_TEXT);
  // A focused text of 31 characters hides the buttons, one of 30 doesn't.
  const expanded = fixedWidth || (focused && isLong);

  // An effect event, so that a new `options` object doesn't report the same state again. The first
  // report, with false, comes right after mounting.
  const tell = useEffectEvent(() => options.onRichTextToggle?.(isFormatting));
  useEffect(() => tell(), [isFormatting]);

  // Only the number of enabled kinds matters. Three of them give 3 * (22 + 14) = 108.
  const enabled = [api.photosEnabled, api.videosEnabled, api.gifsEnabled, api.docsEnabled, richTextEnabled];
  const buttonsWidth = enabled.filter(Boolean).length * (ICON + SPACING);
  // `translateX` isn't mirrored in right-to-left layouts as `start` is, so its sign has to be
  // turned by hand.
  const forwards = isRtl() ? -1 : 1;
  // One value from 0 to 1 drives the three styles below, which keeps them in step.
  const progress = useDerivedValue(() => withTiming(expanded ? 1 : 0, timing), [expanded]);
  // Goes from the width of all buttons to the 32 of the arrow with its spacing. Three buttons pass
  // from 108 through 70 at the halfway point to 32.
  const narrowing = useAnimatedStyle(() => ({
    width: buttonsWidth + (ARROW + SPACING - buttonsWidth) * progress.get(),
  }));
  // The buttons slide out past the start edge, where the clipping of `left` hides them, while the
  // arrow comes in from the other side.
  const leaving = useAnimatedStyle(() => ({ transform: [{ translateX: -150 * forwards * progress.get() }] }));
  const entering = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateX: 100 * forwards * (1 - progress.get()) }],
  }));

  // The ref is optional, so the keyboard is dismissed as well for a bar without one. Clearing
  // `focused` then brings the buttons back and shortens a long plain text.
  const collapse = () => {
    textInputRef?.current?.blur?.();
    dismissKeyboard();
    setFocused(false);
  };

  // With `fixedWidth` the buttons and the arrow aren't drawn at all, so nothing can collapse the
  // bar. Otherwise both stay mounted on top of each other, and `aria-hidden` and `pointerEvents`
  // decide which one can be used.
  return (
    <View>
      <AttachmentStrip api={api} />
      {options.replyHeader?.()}
      <View style={[styles.row, options.styles?.optionsContainer]}>
        {!fixedWidth && (
          <Animated.View style={[styles.left, narrowing]}>
            <Animated.View aria-hidden={expanded} style={[styles.buttons, expanded && styles.faint, leaving]}>
              <ButtonRow
                {...api}
                {...{ mediaActive: false, videoActive: false, fileActive: false }}
                richTextEnabled={richTextEnabled}
                isRichTextToolbarEnabled={richTextEnabled}
                iconSize={ICON}
                iconSpacing={SPACING}
                onToggleFormats={() => setFormatting(!isFormatting)}
              />
            </Animated.View>
            <Animated.View
              aria-hidden={!expanded}
              pointerEvents={expanded ? 'auto' : 'none'}
              style={[styles.arrow, entering]}
            >
              <IconButton
                aria-label={t('editor:collapse')}
                icon={{ fontIconName: 'angle-right', weight: 400 }}
                size={ARROW}
                tintColor={colors.descTextColor}
                hitSlop={10}
                pressHandler={collapse}
              />
            </Animated.View>
          </Animated.View>
        )}
        <InputBox options={options} isShortened={!expanded && !focused} onFocus={() => setFocused(true)} />
        <SendButton options={options} api={api} />
      </View>
      {isFormatting && (
        <View style={styles.formats}>
          <FormattingRow textInputRef={textInputRef} visible onClose={() => setFormatting(false)} />
        </View>
      )}
    </View>
  );
}

/** A one-line comment bar, as a composer's `renderKeybordOptions`. The screen is wrapped in `withRichText`. */
export const submitForm = (options: SubmitFormOptions) => (api: KeyboardOptionsApi) =>
  options.hideEditor ? null : (
    <GuestAuthWrapper>
      <CommentBar options={options} api={api} />
    </GuestAuthWrapper>
  );

/**
 * One line of text makes the box 38 high: 22 of line height, 14 of padding and 2 of border. `left`
 * has the same height, so a change to one of these numbers needs the others changed too.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', paddingVertical: 8 },
  left: { height: 38, justifyContent: 'center', overflow: 'hidden' },
  buttons: { position: 'absolute', start: 0, flexDirection: 'row' },
  faint: { opacity: 0 },
  arrow: { position: 'absolute', start: 0 },
  box: {
    flex: 1,
    minHeight: 38,
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderWidth: 1,
    borderRadius: 19,
  },
  input: { maxHeight: MAX_HEIGHT, padding: 0, lineHeight: 22 },
  send: { width: 36, height: 36, padding: 0, alignItems: 'flex-end', justifyContent: 'center' },
  formats: { marginHorizontal: -BAR_PADDING },
});
