/*
 * Draws the composer's panel: the typing indicator, then either a restriction banner or the editor
 * with its attachments, tools and send button. The editor's height is written to a shared value,
 * which rounds the panel's corners here and dims the page elsewhere. Opening and closing the
 * editor switches between two height limits. Parts that aren't wanted for now are mostly hidden by
 * style and not unmounted, because the editor holds text that has to survive.
 */
import { useRef, useState, type RefObject } from 'react';
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import type { MessageThread } from '@/api/records';
import { AttachmentStrip } from '@/content/composer/attachments/AttachmentStrip';
import { ExpandableEditor } from '@/content/composer/ExpandableEditor';
import { BAR_PADDING } from '@/content/composer/sizes';
import { KeyboardOptions } from '@/content/composer/toolbar/KeyboardOptions';
import type { AttachmentsApi, KeyboardOptionsApi } from '@/content/composer/types';
import { hasAttachment } from '@/content/composer/attachments/stored';
import { useKeptDraft, type Begun, type DraftSlot } from '@/content/composer/useDraft';
import type { EditorHandle } from '@/content/editor/connection';
import { useRichTextIsActive } from '@/content/editor/context';
import { RichTextEditor } from '@/content/editor/RichTextEditor';
import { isAndroid, isIos, select } from '@/platform/os';
import { useKeyboard } from '@/ui/device/useKeyboard';
import { IconButton } from '@/ui/icons';
import { OPTIONS_INACTIVE_COLOR, STATUS_BAR_HEIGHT, useWindowHeight } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { RestrictionBanner } from '../../options/RestrictionBanner';
import { TypingIndicator } from '../../realtime/TypingIndicator';
import { restrictionOf } from '../../threads';
import type { BegunMessage } from '../places';

/**
 * The height of the empty editor, and the zero point from which both the dimming and the rounding
 * are measured.
 */
export const minEditorHeight = 38;
/**
 * The limit while the editor isn't expanded, and also the least that the expanded limit can be.
 */
const COLLAPSED_LIMIT = 150;
const DEFAULT_TYPING_INDICATOR_HEIGHT = 36;

/** What is left of the window for the expanded editor. A new message keeps its recipients in view. */
export function useMaxExpandedHeight(mediaViewHeight: number, isThread: boolean) {
  const { width } = useWindowDimensions();
  const height = useWindowHeight();
  // `||` also catches a height of 0, so an estimate stands in while no keyboard is measured. On
  // iOS it follows the width: 400 gives about 140.
  const keyboard = useKeyboard().keyboardHeight || select({ ios: 0.3511 * width, android: 300 });
  // Room for the recipients' field, which a thread doesn't have.
  const recipients = isThread ? 0 : select({ ios: 95, android: 60 });
  // On Android, with a window of 800, a status bar of 24, no media and no measured keyboard, a
  // thread gets 800 - 300 - 24 - 68 = 408, and a new message 60 less, 348. In a window of 500 only
  // 108 would be left, so 150 is used.
  return Math.max(COLLAPSED_LIMIT, height - mediaViewHeight - recipients - keyboard - STATUS_BAR_HEIGHT - 68);
}

/**
 * The panel's own props extend these. It gathers them in `send` and passes them on whole, so a
 * prop added here reaches the button without further wiring.
 */
interface SendProps {
  api: KeyboardOptionsApi;
  hasRecipients: boolean;
  isBusy: boolean;
  onSend: (attachments: AttachmentsApi) => void;
}

function SendButton({ api, hasRecipients, onSend, isBusy }: SendProps) {
  const { t, colors } = useLook();
  const hasText = useRichTextIsActive();
  // Text is enough without recipients, while attachments alone need them. An upload in progress
  // blocks both, as the message would otherwise go without the file.
  const isActive = !api.isUploading && (hasText || (hasRecipients && hasAttachment(api)));
  // The spinner has the button's own 32 by 32 box, so the tools beside it don't move.
  if (isBusy) return <ActivityIndicator size="small" color={colors.primaryColor} style={styles.send} />;
  return (
    <IconButton
      aria-label={t('editor:send')}
      icon={{ fontIconName: 'paper-plane', weight: 200 }}
      size={26}
      hitSlop={10}
      touchableStyle={styles.send}
      tintColor={isActive ? colors.primaryColor : OPTIONS_INACTIVE_COLOR}
      pressHandler={isActive ? () => onSend(api) : undefined}
    />
  );
}

interface Props extends SendProps {
  thread?: MessageThread;
  isShown: boolean;
  /**
   * While false, the editor is laid out but invisible and untouchable, and the banner and the
   * typing indicator are held back.
   */
  isReady: boolean;
  isNewMessage: boolean;
  editorDisabled: boolean;
  /** Changes with every message that has gone. */
  sent?: string;
  editor: RefObject<EditorHandle | null>;
  /** Receives the editor's height, by which the page is dimmed. */
  editorHeight: SharedValue<number>;
  kept: DraftSlot<Begun<BegunMessage>>;
  begun: BegunMessage;
  getPending: () => Promise<boolean> | undefined;
}

/** What floats above the keyboard. While it is hidden the editor stays, and so does what was written in it. */
export function ConversationComposerPanel({
  thread,
  isShown,
  isReady,
  isNewMessage,
  editor,
  editorHeight,
  editorDisabled,
  sent,
  kept,
  begun,
  getPending,
  ...send
}: Props) {
  const { api, isBusy } = send;
  const { t, global, colors } = useLook();
  // Called whether or not the panel is shown, since hiding it doesn't unmount it.
  useKeptDraft(kept, { api, more: begun, getPending });
  const [isExpanded, setExpanded] = useState(false);
  const maxExpandedHeight = useMaxExpandedHeight(api.mediaViewHeight, Boolean(thread));
  // The inner editor gets 25 less than the expandable frame around it: of 408 it may fill 383.
  // Collapsed, it grows to 150 and no further.
  const maxEditorHeight = isExpanded ? maxExpandedHeight - 25 : COLLAPSED_LIMIT;
  // A new message has no thread, so `restrictionOf` must accept undefined.
  const isRestricted = Boolean(restrictionOf(thread?.can_send_message));

  // In a new message the recipients' field competes for the focus: on iOS it gets it back after a picker, and on Android
  // the editor loses the keyboard when it first takes over.
  const focusEditor = () => editor.current?.focus();
  // Undefined elsewhere, so that in a thread, or on Android, a picker doesn't bring up the
  // keyboard when it is done.
  const afterPress = isIos && isNewMessage ? focusEditor : undefined;
  // A ref, as nothing drawn depends on it. It limits the second call for focus to the first time;
  // otherwise each focus on Android would ask for another.
  const wasFocused = useRef(false);
  const onFocus = () => {
    if (isAndroid && isNewMessage && !wasFocused.current) focusEditor();
    wasFocused.current = true;
  };

  // Uses the same range as the page's dimming, so both move together. With a limit of 408, a
  // height of 223 is halfway and gives a radius of 5.
  const rounding = useAnimatedStyle(() => {
    const radius = interpolate(editorHeight.get(), [minEditorHeight, maxExpandedHeight], [0, 10], 'clamp');
    return { borderTopLeftRadius: radius, borderTopRightRadius: radius };
  });

  // A restricted thread shows the banner and sets the editor's block to `display: none`, so a text
  // that was begun is still there if the restriction is lifted. A change of `sent` collapses the
  // editor. When expanded, its least and greatest heights are equal, so even a short text fills
  // the space. `initialHtml` brings back the text of the kept draft.
  return (
    <View style={!isShown && styles.gone}>
      {thread && (
        <TypingIndicator
          threadId={thread.id}
          hideTypingIndicator={isExpanded || isRestricted || !isReady}
          style={[styles.wide, styles.typing, { backgroundColor: colors.bodyFrontBg }]}
          labelStyle={global.itemMeta}
        />
      )}
      <Animated.View style={[styles.wide, global.topBorder, { backgroundColor: colors.bodyFrontBg }, rounding]}>
        {thread && isRestricted && isReady && <RestrictionBanner thread={thread} />}
        <View
          aria-hidden={!isReady}
          pointerEvents={isReady ? 'auto' : 'none'}
          style={[styles.block, !isReady && styles.unseen, isRestricted && styles.gone]}
        >
          <ExpandableEditor
            enable
            minHeight={minEditorHeight}
            maxHeight={maxExpandedHeight}
            createLoading={isBusy}
            collapseOn={sent}
            animatedCallbackRef={editorHeight}
            onOpen={() => setExpanded(true)}
            onClose={() => setExpanded(false)}
          >
            <RichTextEditor
              textInputRef={editor}
              initialHtml={kept.draft?.text}
              editable={!editorDisabled}
              onFocus={onFocus}
              placeholder={t('messages:typeMessage')}
              minHeight={isExpanded ? maxEditorHeight : minEditorHeight}
              maxHeight={maxEditorHeight}
            />
          </ExpandableEditor>
          <AttachmentStrip api={api} withAddTile />
          <View style={styles.tools}>
            <KeyboardOptions
              {...api}
              mediaUploadAfterPressCallback={afterPress}
              videoUploadAfterPressCallback={afterPress}
              fileUploadAfterPressCallback={afterPress}
              richTextEnabled
              isRichTextToolbarEnabled
              richTextIconsColor={colors.descLightTextColor}
              containerStyle={styles.options}
            />
            <SendButton {...send} />
          </View>
        </View>
      </Animated.View>
    </View>
  );
}

/**
 * The negative margin of `wide` cancels the bar's padding and the same padding is added inside, so
 * backgrounds and the border reach the edges while the content stays in line.
 */
const styles = StyleSheet.create({
  gone: { display: 'none' },
  unseen: { opacity: 0 },
  wide: { marginHorizontal: -BAR_PADDING, paddingHorizontal: BAR_PADDING },
  typing: { height: DEFAULT_TYPING_INDICATOR_HEIGHT, justifyContent: 'center' },
  block: { paddingTop: 14 },
  tools: { flexDirection: 'row', alignItems: 'center' },
  options: { flex: 1 },
  send: { width: 32, height: 32, padding: 0, alignItems: 'center', justifyContent: 'center' },
});
