/*
 * Draws the bar in which a comment is written: the editor with its reply line, the attachments,
 * the tools and the send button. The text, the reply target and the sending belong to the
 * commenting object, while this component keeps whether the keyboard is up and whether the editor
 * is expanded. From these, the content and the reply target it works out isFull, which switches
 * between one line and a layout with the buttons below. What has been begun is handed to the draft
 * slot, from which the editor takes its first text.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { AttachmentStrip } from '@/content/composer/attachments/AttachmentStrip';
import { ExpandableEditor } from '@/content/composer/ExpandableEditor';
import { BAR_PADDING } from '@/content/composer/sizes';
import { KeyboardOptions } from '@/content/composer/toolbar/KeyboardOptions';
import type { KeyboardOptionsApi } from '@/content/composer/types';
import { useKeptDraft, type Begun, type DraftSlot } from '@/content/composer/useDraft';
import { useRichTextIsActive } from '@/content/editor/context';
import { RichTextEditor } from '@/content/editor/RichTextEditor';
import { shadeColor } from '@/lib/colors';
import { isKeyboardShown, onKeyboardMove } from '@/platform/keyboard';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { IconButton } from '@/ui/icons';
import { OPTIONS_INACTIVE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { EDITOR_MAX_HEIGHT, EDITOR_MIN_HEIGHT, LINE_HEIGHT } from '../sizes';
import type { ReplyTarget } from '../../comments/context';
import type { Commenting } from '../useCommenting';
import type { Expansion } from '../useExpansion';

/**
 * The room that maxHeight leaves for the reply line. The line's own stylesheet entry sets no
 * height, so a change to its text or padding may call for another number here.
 */
const REPLY_HEADER_HEIGHT = 20;

interface ReplyHeaderProps {
  name: string;
  /** Missing while the reply is on its way. */
  onCancel?: () => void;
  style: Expansion['replyHeader'];
}

/**
 * While the reply is being sent there is no onCancel, and the dot goes away together with the
 * button.
 */
function ReplyHeader({ name, onCancel, style }: ReplyHeaderProps) {
  const { t, global, colors } = useLook();
  return (
    <Animated.View
      style={[
        styles.replyHeader,
        { backgroundColor: shadeColor(colors.borderColor, 0.1), borderColor: colors.borderColor },
        style,
      ]}
    >
      <Text numberOfLines={1} style={[global.activityDate, styles.shrinking]}>
        {t('activities:replyTo')} <Text style={global.reactionHintText}>{name}</Text>
      </Text>
      {onCancel && (
        <>
          <Text style={global.activityDate}>·</Text>
          <Pressable role="button" hitSlop={12} onPress={onCancel}>
            <Text style={global.reactionHintText}>{t('common:cancel')}</Text>
          </Pressable>
        </>
      )}
    </Animated.View>
  );
}

/**
 * The spinner has the same 32 by 44 box as the button, so the row doesn't shift when sending
 * starts. As it replaces the button, there is nothing to press until the request has ended.
 */
function SendButton({
  onSubmit,
  isActive,
  createLoading,
}: {
  onSubmit: () => void;
  /**
   * Sets the tint alone; a press reaches onSubmit either way.
   */
  isActive: boolean;
  createLoading: boolean;
}) {
  const { t, colors } = useLook();
  if (createLoading) return <ActivityIndicator size="small" style={styles.send} />;
  return (
    <IconButton
      aria-label={t('editor:send')}
      icon={{ fontIconName: 'paper-plane', weight: 200 }}
      size={32}
      hitSlop={10}
      tintColor={isActive ? colors.primaryColor : OPTIONS_INACTIVE_COLOR}
      touchableStyle={styles.send}
      pressHandler={onSubmit}
    />
  );
}

/** What is kept of a comment beside its text and attachments. */
export interface BegunComment {
  /**
   * Missing when the comment answers the post itself.
   */
  replyTo?: ReplyTarget['item'];
}

interface Props {
  api: KeyboardOptionsApi;
  commenting: Commenting;
  isInsideModal: boolean;
  /** The keyboard is about to come. */
  autoFocus?: boolean;
  expansion: Expansion;
  kept: DraftSlot<Begun<BegunComment>>;
}

/** One line with its buttons beside it; while something is written, the buttons move into a row below. */
export function CommentBar({ api, commenting, isInsideModal, autoFocus, expansion, kept }: Props) {
  const { editor, keyboard, replyingItem, setReplyTo, send, createLoading, getPending } = commenting;
  const { t, colors } = useLook();
  const [isExpanded, setExpanded] = useState(false);
  // Starts as true when the keyboard is up or about to come, so that the bar opens in its full
  // layout instead of changing right after the first render. Later changes come from the
  // subscription below.
  const [isTyping, setTyping] = useState(() => autoFocus || isKeyboardShown());
  // What onKeyboardMove returns becomes the effect's cleanup, which ends the subscription when the
  // bar goes away.
  useEffect(() => onKeyboardMove(({ isShown }) => setTyping(isShown)), []);
  // The reply target is stored beside the text and attachments; ActivitySingleView reads it back
  // as replyTo when the post is opened again.
  useKeptDraft(kept, {
    api,
    more: { replyTo: replyingItem?.item },
    getPending,
  });
  // An attachment is enough without text. A strip of media with a height above 0 means that there
  // is one.
  const isFormValid = useRichTextIsActive() || api.mediaViewHeight > 0;
  // One of the four reasons is enough. The bar returns to a single line when the keyboard is down,
  // nothing is written or attached, the editor is closed and no reply is open.
  const isFull = isTyping || isFormValid || isExpanded || Boolean(replyingItem);
  const replyItemViewHeight = replyingItem ? REPLY_HEADER_HEIGHT : 0;
  // What lies above the editor is taken from its room. With media 80 high and a reply, that is 80
  // + 10 + 20, so the editor gets 110 less than EDITOR_MAX_HEIGHT.
  const maxHeight = EDITOR_MAX_HEIGHT - api.mediaViewHeight - 10 - replyItemViewHeight;

  // One toolbar for both layouts: a picker that is about to open would be lost with it.
  return (
    <GuestAuthWrapper>
      <View style={!isFull && styles.row}>
        <View style={!isFull && styles.fill}>
          <ExpandableEditor
            minHeight={LINE_HEIGHT}
            maxHeight={maxHeight}
            enable={isFull && !isInsideModal}
            createLoading={createLoading}
            animatedCallbackRef={expansion.height}
            onOpen={() => setExpanded(true)}
            onClose={() => setExpanded(false)}
            wrapperStyle={[isFull ? styles.aboveButtons : styles.besideButtons, expansion.editor]}
            replyHeader={() =>
              replyingItem && (
                <ReplyHeader
                  name={replyingItem.item.user.name}
                  onCancel={createLoading ? undefined : () => setReplyTo()}
                  style={expansion.replyHeader}
                />
              )
            }
          >
            <RichTextEditor
              textInputRef={editor}
              initialHtml={kept.draft?.text}
              placeholder={t('activities:commentPlaceholder')}
              editable={!keyboard.isEditorDisabled}
              minHeight={isExpanded ? maxHeight : LINE_HEIGHT}
              maxHeight={isExpanded ? maxHeight : EDITOR_MIN_HEIGHT}
              skipWaitForIntractionManager
            />
          </ExpandableEditor>
        </View>
        <AttachmentStrip api={api} withAddTile />
        <View style={styles.row}>
          <KeyboardOptions
            {...api}
            disableHorizontalScroll
            iconColor={colors.descLightTextColor}
            iconSpacing={isFull ? undefined : 12}
            containerStyle={isFull && styles.fill}
          />
          {isFull && (
            <SendButton
              onSubmit={() => void send(api)}
              isActive={isFormValid && !api.isUploading}
              createLoading={createLoading}
            />
          )}
        </View>
      </View>
    </GuestAuthWrapper>
  );
}

/**
 * In replyHeader, the negative margin takes back the padding of the bar around it, so that the
 * background reaches the edges, and the equal padding keeps the text in line with the editor.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  fill: { flex: 1 },
  shrinking: { flexShrink: 1 },
  besideButtons: { paddingVertical: 15 },
  aboveButtons: { paddingTop: 15, paddingBottom: 6 },
  replyHeader: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    marginHorizontal: -BAR_PADDING,
    paddingHorizontal: BAR_PADDING,
  },
  send: { width: 32, height: 44, padding: 0, justifyContent: 'center' },
});
