/*
 * Puts a conversation's header, its messages or picker, and its composer on one page.
 * `useSendingMessage` supplies the state of sending, which goes both to the container and to the
 * panel above the keyboard. The panel receives the editor's height in a shared value, and the page
 * darkens by it without rendering again. The keyboard context encloses everything, so that a
 * header passed in from outside can hide the keyboard and bring it back.
 */
import { useRef, type ReactNode, type RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, useSharedValue, type SharedValue } from 'react-native-reanimated';
import type { MessageThread } from '@/api/records';
import { ComposerContainer } from '@/content/composer/ComposerContainer';
import { PageAboveBar } from '@/content/composer/PageAboveBar';
import type { EnabledKinds } from '@/content/composer/types';
import type { Begun, DraftSlot } from '@/content/composer/useDraft';
import type { EditorHandle } from '@/content/editor/connection';
import type { Id } from '@/lib/id';
import { ErrorText } from '@/ui/labels/ErrorText';
import { SpinnerRow } from '@/ui/loaders';
import { useIsDue } from '@/ui/react/useIsDue';
import { GUTTER, WHITE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { ConversationKeyboard, useConversationKeyboard } from '../keyboard';
import type { BegunMessage } from '../places';
import { useSendingMessage, type Address } from '../useSendingMessage';
import { ConversationComposerPanel, minEditorHeight, useMaxExpandedHeight } from './ConversationComposerPanel';

/** The editor and the messages are laid out unseen for this long. */
const READY_AFTER = 3000;

/**
 * Darkens the page as the editor grows. With a maximum of 400, a height of 38 gives opacity 0, 219
 * gives 0.5 and 400 gives 1. Heights beyond either end are clamped.
 */
function Dimmer({
  editorHeight,
  mediaViewHeight,
  isThread,
}: {
  editorHeight: SharedValue<number>;
  mediaViewHeight: number;
  isThread: boolean;
}) {
  // The panel takes its limit from the same hook, so the page is darkest just when the editor is
  // at its tallest.
  const maxExpandedHeight = useMaxExpandedHeight(mediaViewHeight, isThread);
  const dimming = useAnimatedStyle(() => ({
    opacity: interpolate(editorHeight.get(), [minEditorHeight, maxExpandedHeight], [0, 1], 'clamp'),
  }));
  // It covers the whole page, so without `pointerEvents="none"` it would catch the touches meant
  // for the messages, even while it is fully transparent.
  return <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.dimmer, dimming]} />;
}

interface Props extends EnabledKinds {
  thread?: MessageThread;
  /** None while there is nobody to write to. */
  address?: Address;
  /**
   * Passed apart from `thread`, whose absence alone doesn't mark a new message.
   */
  isNewMessage: boolean;
  /** Where a message that was begun is kept, and what besides its text and attachments. */
  kept: DraftSlot<Begun<BegunMessage>>;
  begun?: BegunMessage;
  showsPanel: boolean;
  onSent?: (to: Address, threadId?: Id) => void;
  header: ReactNode;
  /** Stands above the messages. With `isPicking`, in their place. */
  picker?: ReactNode;
  /**
   * The messages are unmounted while this is true, not just covered.
   */
  isPicking?: boolean;
  /** The messages, or what stands for them. */
  children?: ReactNode;
}

/** The page of a conversation or a new message, with the composer over its end. */
export function Conversation({
  thread,
  address,
  isNewMessage,
  kept,
  begun,
  showsPanel,
  onSent,
  header,
  picker,
  isPicking,
  children,
  ...kinds
}: Props) {
  const { t, global, colors } = useLook();
  const editor: RefObject<EditorHandle | null> = useRef(null);
  // Starts at the lowest height, where the dimming is 0, so the page isn't dark before the editor
  // has reported a height.
  const editorHeight = useSharedValue(minEditorHeight);
  // Until then the messages and the editor are mounted with opacity 0 and take no touches, and a
  // spinner stands over the messages. The header and the picker are visible from the start.
  const isReady = useIsDue(READY_AFTER);
  const { keyboard, editorDisabled } = useConversationKeyboard(editor);
  // What isn't named here stays in `sending` and is spread on the panel, which needs `getPending`
  // from it. `sentLive` is taken out: it marks the container as sending, while the spinner in the
  // send button goes by `isBusy` alone.
  const { send, sentLive, keepsText, tried, createErrorShown, createError, ...sending } = useSendingMessage(
    address,
    isNewMessage,
    kept.draft,
    onSent,
  );
  // Read here for the container, yet left in `sending`, because the panel uses both as well.
  const { sent, isBusy } = sending;
  const ground = { backgroundColor: colors.bodyFrontBg };

  // The draft's attachments are spread before the explicit props, so they can't replace any of
  // those. `thread_id` is null until there is an address with an id. A failure shows its own text
  // if it is a non-empty string, and the general message otherwise. The dimmer comes last in the
  // page, so that it lies over the header, the error and the messages.
  return (
    <ConversationKeyboard value={keyboard}>
      <ComposerContainer
        {...kinds}
        {...kept.draft?.attached}
        textInputRef={editor}
        componentType="messages"
        group_id={address?.group_id}
        thread_id={address?.id ?? null}
        createSuccess={sent}
        keepsText={keepsText}
        isSending={isBusy || sentLive}
        containerStyle={ground}
        keyboardOptionsBarStyle={styles.bar}
        bottomSafeAreaStyle={ground}
        renderKeybordOptions={(api) => (
          <ConversationComposerPanel
            {...{
              api,
              thread,
              editor,
              editorHeight,
              editorDisabled,
              isReady,
              isNewMessage,
              kept,
              begun: { ...begun, tried },
            }}
            {...sending}
            isShown={showsPanel}
            hasRecipients={Boolean(address)}
            onSend={send}
          />
        )}
        renderPage={({ bottomOffset, mediaViewHeight }) => (
          <>
            {header}
            {createErrorShown && (
              <ErrorText style={[global.text, styles.failure, { backgroundColor: colors.warningColor }]}>
                {typeof createError === 'string' && createError ? createError : t('messages:createError')}
              </ErrorText>
            )}
            <PageAboveBar>
              <View style={[styles.fill, { marginBottom: bottomOffset }]}>
                {picker}
                {!isPicking && (
                  <View style={styles.fill}>
                    <View
                      aria-hidden={!isReady}
                      pointerEvents={isReady ? 'auto' : 'none'}
                      style={[styles.fill, !isReady && styles.unseen]}
                    >
                      {children}
                    </View>
                    {!isReady && (
                      <View style={StyleSheet.absoluteFill}>
                        <SpinnerRow />
                      </View>
                    )}
                  </View>
                )}
              </View>
            </PageAboveBar>
            <Dimmer editorHeight={editorHeight} mediaViewHeight={mediaViewHeight} isThread={Boolean(thread)} />
          </>
        )}
      />
    </ConversationKeyboard>
  );
}

/**
 * The dimmer's 0.7 is multiplied by its animated opacity: halfway up, the page is darkened by
 * 0.35, and at most by 0.7.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  unseen: { opacity: 0 },
  bar: { backgroundColor: 'transparent', borderTopWidth: 0 },
  dimmer: { backgroundColor: 'rgba(0,0,0,0.7)' },
  failure: { paddingVertical: 8, paddingHorizontal: GUTTER, color: WHITE_COLOR, textAlign: 'center' },
});
