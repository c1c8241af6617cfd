/*
 * Draws the content of a post: its HTML, link preview, media and, for forum and blog posts, a row
 * of buttons. The body works out the column's width first, since HTML, preview and attachments are
 * all given one. Then it builds the text block once and sets it in one of two frames: a blog post
 * becomes a single touchable that opens its link, while other posts put their attachments under
 * the text. The button row comes last and outside that touchable, so that its presses are its own.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { renderPreviewData } from '@/content/html/renderPreviewData';
import { useTranslation } from '@/i18n';
import { getReferer } from '@/store/config';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { useTheme } from '@/ui/theme';
import { AutoSizeImage } from '@/ui/widgets/AutoSizeImage';
import { indentation } from '../../comments/layout';
import type { ActivityViewModel } from '../../viewModel';
import type { ActivityHandlers } from '../actionButtons';
import { contentStylesOf } from '../contentStyles';
import type { LinkHandlers } from '../links';
import { CARD_PADDING, maxItemWidth } from '../sizes';
import { ActivityAttachments } from './ActivityAttachments';
import { ActivityContent } from './ActivityContent';
import { DiscussionButton, ViewPostButton } from './cardButtons';

interface Props extends LinkHandlers, Pick<ActivityHandlers, 'onJoinDiscussion' | 'onQuickReply'> {
  item: ActivityViewModel;
  lightMode?: boolean;
}

/** The row at the foot of a forum or blog card. */
function CardButtons({
  item,
  lightMode,
  onJoinDiscussion,
  onQuickReply,
  onViewPost,
}: Props & { onViewPost: () => void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // A discussion without its `topicObject` gets no discussion buttons, though the body below still
  // puts it on a card.
  const isDiscussion = item.isDiscussionActivity && item.topicObject !== undefined;
  // A blog post with a featured image goes without the row; pressing its card still leads to the
  // post's link.
  if (!isDiscussion && !(item.isBlogPost && !item.featureMedia)) return null;
  const tintColor = lightMode ? colors.whiteColor : colors.textIconColor;
  const look = { size: 'small', lightMode, tintColor, containerStyle: styles.button } as const;
  return (
    <GuestAuthWrapper>
      <View style={[styles.buttons, { borderTopColor: colors.borderColor, backgroundColor: colors.bodyFrontBg }]}>
        {isDiscussion ? (
          <DiscussionButton
            {...look}
            joinDiscussion
            buttonText={t('activities:joinDiscussion')}
            pressHandler={onJoinDiscussion}
          />
        ) : (
          <ViewPostButton {...look} buttonText={t('activities:viewPost')} pressHandler={onViewPost} />
        )}
        {isDiscussion && item.canQuickReply && (
          <DiscussionButton {...look} buttonText={t('activities:quickReply')} pressHandler={onQuickReply} />
        )}
      </View>
    </GuestAuthWrapper>
  );
}

/** What a post says and shows. Discussions and blog posts stand on a card. */
export function ActivityItemBody(props: Props) {
  const { item, attemptDeepLink, onShouldStartLoadWithRequest } = props;
  const { isBlogPost, isDiscussionActivity: isDiscussion } = item;
  const theme = useTheme();
  const { colors } = theme;
  const { tags, classes } = contentStylesOf(theme);
  // Takes off the same `indentation` that `ActivityItem` pads each side with; a different value
  // there would make the content too wide or too narrow. On wide windows `maxItemWidth()` is the
  // limit.
  const width = Math.min(useWindowDimensions().width - 2 * indentation, maxItemWidth());
  // Matches the side margins of `onCard`: were `CARD_PADDING` 12, a discussion 340 wide would
  // leave 316 for its text and attachments.
  const innerWidth = isDiscussion ? width - 2 * CARD_PADDING : width;

  // Without a link a press does nothing. `void` drops the result, so nothing here waits for the
  // link to open.
  const openPost = () => {
    if (item.link) void attemptDeepLink(false)(null, item.link);
  };

  // The wrapper class `tq-content-wrp` is added here for blog posts, so that the padding set for
  // it in `contentStylesOf` applies. The preview gets the outer `width`, and is told whether it
  // stands in a discussion.
  const text = (
    <>
      <ActivityContent
        itemContent={isBlogPost ? `<div class="tq-content-wrp">${item.content}</div>` : item.content}
        computedWidth={innerWidth}
        showReadMoreFullContent={isBlogPost}
        readMoreStyle={isDiscussion && styles.readMoreOnCard}
        activityContentStyle={tags}
        classesStyles={classes}
        attemptDeepLink={attemptDeepLink}
        onShouldStartLoadWithRequest={onShouldStartLoadWithRequest}
      />
      {item.preview
        ? renderPreviewData(item.preview, isDiscussion, width, getReferer(), attemptDeepLink, colors)
        : null}
    </>
  );

  const card = [styles.card, { backgroundColor: colors.bodyBg, borderColor: colors.borderColor }];
  return (
    <View style={[{ maxWidth: width }, (isDiscussion || isBlogPost) && card]}>
      {isBlogPost ? (
        <DebouncedTouchable accessibilityRole="link" onPress={openPost}>
          {item.featureMedia ? <AutoSizeImage url={item.featureMedia} wrapperStyle={styles.featured} /> : null}
          {text}
        </DebouncedTouchable>
      ) : (
        <>
          {text}
          <ActivityAttachments
            item={item}
            width={innerWidth}
            style={isDiscussion ? styles.onCard : styles.attachments}
          />
        </>
      )}
      <CardButtons {...props} onViewPost={openPost} />
    </View>
  );
}

/**
 * `overflow: 'hidden'` cuts the featured image and the button row to the card's rounded corners.
 * With `flex: 1` two buttons share the row equally, and a single one fills it.
 */
const styles = StyleSheet.create({
  card: { marginTop: 8, marginBottom: 16, borderWidth: StyleSheet.hairlineWidth, borderRadius: 6, overflow: 'hidden' },
  readMoreOnCard: { width: 'auto', marginBottom: 0, paddingHorizontal: CARD_PADDING, paddingBottom: CARD_PADDING },
  featured: { marginVertical: 0, justifyContent: 'center', backgroundColor: '#000' },
  attachments: { marginBottom: 8 },
  onCard: { marginHorizontal: CARD_PADDING, marginBottom: CARD_PADDING },
  buttons: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth },
  button: { flex: 1 },
});
