/*
 * Turns a stored reply record into a row of a topic's thread. ReplyRow builds the view model and
 * memoizes it, and ReplyItem works out indent, text and margins from it. Avatar, header and
 * content go through HookComponent, which gets both the default part and the custom one, if there
 * is any. The footer is drawn here directly and calls back into the topic's screen through
 * functions on the view model.
 */
import { useNavigation } from '@react-navigation/native';
import { memo, useMemo } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import type { ForumReply } from '@/api/records';
import { formatTextForDisplay } from '@/content/composer/text';
import { aTagRenderer, iframeRender } from '@/content/html/renderers';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { filterContentCss } from '@/lib/html';
import { useDeeplinkClickHandler, type Navigation } from '@/navigation';
import { getReferer } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Icon } from '@/ui/icons';
import { useFormatDate } from '@/ui/react/useFormatDate';
import { FontWeights, useTheme } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { attachmentMarginOf, READ_MORE_SIZE, threadLayout } from '../layout';
import { extendReplyViewModel, type ReplyContext, type ThreadedReplyViewModel } from '../viewModel';
import { ReplyButton } from './ReplyButton';
import { ReplyItemAvatar, ReplyItemContent, ReplyItemHeader } from './replyParts';

interface Props {
  reply: ThreadedReplyViewModel;
  topicClosed: boolean;
  /**
   * The first row gets no separator line above it, and nested rows never get one.
   */
  firstItem?: boolean;
  /**
   * Applied last, so it overrides the row's own padding, background and border.
   */
  containerStyle?: StyleProp<ViewStyle>;
}

/**
 * Width of the stripe on a pending reply. The row takes it off its start padding, so the text does
 * not shift when the reply is confirmed: an indent of 66 becomes 63 of padding plus 3 of border.
 */
const PENDING_BORDER = 3;
/**
 * Kept outside the component so that each render passes on the same object.
 */
const imagesInitialDimensions = {};

/**
 * The two buttons are independent. The reply button needs canReply and an author who is not
 * reported; the "more" button needs openActionSheet, which is null when the member has no action
 * on this reply. In a closed topic both are fainter but still react to a press.
 */
function Footer({ reply, topicClosed, marginTop }: Props & { marginTop: number }) {
  const { t, colors } = useLook();
  return (
    <GuestAuthWrapper>
      <View style={[styles.footer, { marginTop }]}>
        {reply.canReply && !reply.author.reported && (
          <ReplyButton isClosed={topicClosed} onReply={reply.newReply} onClosed={reply.openClosedModel} />
        )}
        {reply.openActionSheet && (
          <Pressable
            role="button"
            aria-label={`${t('common:more')}: ${reply.author.fullname}`}
            hitSlop={12}
            onPress={reply.openActionSheet}
            style={[styles.more, { opacity: topicClosed ? 0.25 : 0.45 }]}
          >
            <Icon fontIconName="ellipsis-h" weight={300} size={20} tintColor={colors.textColor} />
          </Pressable>
        )}
      </View>
    </GuestAuthWrapper>
  );
}

/** One reply, indented by its depth in the thread. */
function ReplyItem({ reply, topicClosed, firstItem, containerStyle }: Props) {
  const { t, global, colors } = useLook();
  const { tagsStyles } = useTheme();
  const navigation = useNavigation<Navigation>();
  const { attemptDeepLink } = useDeeplinkClickHandler(navigation);
  const formatDateFunc = useFormatDate();
  const token = useAppSelector(({ auth }) => auth.token);
  // On a window 390 wide, depth 1 gives an indent of 16 and 308 for the content. Depth 2 gives 66
  // and 268. At depth 6 the indent would be 226 but is held at 214, which leaves the minimum of
  // 120.
  const { isNested, indent, contentWidth } = threadLayout(reply.depth, useWindowDimensions().width);
  const content = formatTextForDisplay(filterContentCss(reply.content));
  // Measured on the filtered text that is shown, not on the raw record: 16 when it is empty or
  // longer than 300 characters without tags, otherwise 8.
  const attachmentMarginTop = attachmentMarginOf(content);
  const { topicSingleApi, topicsApi } = getExternalCodeSetup();
  // A part set for the single topic wins over one set for topics in general. If neither is set,
  // the result is nullish and HookComponent has only its default. Custom parts also receive props
  // that the default ones do not read, such as token, referer and the renderers, so these are not
  // dead weight.
  const slot = (name: `ReplyItem${'Avatar' | 'Header' | 'Content'}`) => topicSingleApi[name] ?? topicsApi[name];

  return (
    <View
      role="article"
      testID={reply.isPending ? 'pending-reply' : undefined}
      style={[
        global.replyListItem,
        styles.row,
        { paddingStart: indent - (reply.isPending ? PENDING_BORDER : 0) },
        reply.actionStates.spam || reply.actionStates.trash ? global.itemSpam : { backgroundColor: colors.bodyFrontBg },
        reply.isPending && { borderStartWidth: PENDING_BORDER, borderStartColor: colors.highlightColor },
        containerStyle,
      ]}
    >
      <View
        style={[!isNested && !firstItem && global.separator, styles.separator, { marginBottom: isNested ? 8 : 16 }]}
      />
      <View style={styles.body}>
        <HookComponent Default={ReplyItemAvatar} Custom={slot('ReplyItemAvatar')} {...{ reply, global, isNested }} />
        <View style={styles.column}>
          <HookComponent
            Default={ReplyItemHeader}
            Custom={slot('ReplyItemHeader')}
            {...{ reply, global, formatDateFunc }}
            headerTitleStyle={styles.name}
          />
          <HookComponent
            Default={ReplyItemContent}
            Custom={slot('ReplyItemContent')}
            {...{ reply, content, attachmentMarginTop, attemptDeepLink, navigation, token }}
            {...{ t, global, colors, tagsStyles, imagesInitialDimensions }}
            {...{ formatTextForDisplay, filterContentCss, aTagRenderer, iframeRender }}
            preview={filterContentCss(reply.preview)}
            readMoreContentSize={READ_MORE_SIZE}
            computedWidth={contentWidth}
            referer={getReferer()}
          />
          <Footer reply={reply} topicClosed={topicClosed} marginTop={attachmentMarginTop} />
        </View>
      </View>
    </View>
  );
}

interface RowProps {
  record: ForumReply;
  context: ReplyContext;
  firstItem: boolean;
  isPending: boolean;
}

/**
 * A row is drawn again only if one of these four props changes identity. The context is shared by
 * all rows, so its owner must keep the same object between renders; a new one rebuilds every view
 * model and redraws every mounted row.
 */
export const ReplyRow = memo(({ record, context, firstItem, isPending }: RowProps) => {
  const reply = useMemo(() => extendReplyViewModel(record, isPending, context), [record, isPending, context]);
  return <ReplyItem reply={reply} topicClosed={context.topicClosed} firstItem={firstItem} />;
});

/**
 * The automatic start margin of "more" pushes it to the far end of the footer, with or without a
 * reply button before it.
 */
const styles = StyleSheet.create({
  row: { alignItems: 'stretch', paddingTop: 0, paddingBottom: 8, paddingEnd: 16 },
  separator: { marginStart: 48 },
  body: { flexDirection: 'row' },
  column: { flex: 1 },
  name: { fontSize: 15, fontWeight: FontWeights.semiBold, marginBottom: 4 },
  footer: { flexDirection: 'row', alignItems: 'center' },
  more: { marginStart: 'auto', marginEnd: -4, padding: 4 },
});
