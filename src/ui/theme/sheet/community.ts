/*
 * Makes the style sheets for the feed and messages, members, groups, media and purchases. Each
 * factory stands alone: it reads its colours and makers from the argument and returns its own
 * sheet, with no state shared between them. Within a factory, a text used under several names is
 * made once first, so that those entries cannot drift apart. Some sizes pass through calcFontSize
 * before they reach a style and others are given as plain numbers, so look at both the size and
 * the line height when changing a text.
 */
import { StyleSheet } from 'react-native';
import { select } from '@/platform/os';
import { GUTTER } from '../constants';
import { clear, inRow, type Ink } from './ink';

/** The activity feed, reports and messages. */
export const activities = ({ colors, text, lineHeight, calcFontSize, hairline }: Ink) => {
  // Used for both the count and the button label, so that the two stand at the same height. On
  // Android the negative margin pulls the text 2 units up towards what is above it; on iOS it sits
  // 1 unit lower.
  const underIcon = { ...text(13, colors.textColor, 'medium'), marginTop: select({ ios: 1, android: -2 }) };
  // Serves published and scheduled posts alike. The date of a comment is a separate, smaller style
  // that does not spread `clear`.
  const date = { ...text(13, colors.descLightTextColor), ...clear };
  // Written by hand and not through text(), so it brings neither a font family nor a colour; both
  // entries that spread it add the colour. `as const` keeps '500' a literal, since a plain string
  // is not a valid fontWeight type.
  const tiny = { fontSize: 10, fontWeight: '500' } as const;

  // The 13 passed to lineHeight repeats the size of the text beside it, so change the two
  // together. messageExcerpt sends both its size and its line height through calcFontSize for the
  // same reason: they have to grow in step. The separator is 10 high, like the size 10 of the
  // texts in `tiny`.
  return StyleSheet.create({
    activityPostInText: text(15, colors.descTextColor),
    activityDate: date,
    scheduleActivityDate: date,
    activityDateComment: text(12, colors.descLightTextColor),
    activityCount: underIcon,
    activityButtonLabel: underIcon,
    activityUsername: text(15, colors.textColor, 'semiBold'),
    activityNicename: text(13, colors.descLightTextColor),
    reportRadios: { paddingVertical: 12 },
    reportHeaderTitle: text(17, colors.headingsColor, 'semiBold'),
    schedulePostHeaderTitle: text(17, colors.headingsColor, 'semiBold'),
    schedulePostDateGuideline: { ...text(13, colors.descTextColor), lineHeight: lineHeight(1.4, 13) },
    commentDetailsContainer: { ...inRow, marginTop: 6 },
    reactionHintText: text(13, colors.textColor, 'medium'),
    messageExcerpt: { ...text(calcFontSize(15)), lineHeight: calcFontSize(20) },
    messageActionButton: { ...tiny, color: colors.textIconColor },
    messageErrorMessage: { ...tiny, color: colors.warningColor },
    messageErrorIcon: { width: 16, height: 16, marginRight: 4 },
    messageSpinnerIcon: { width: 16, height: 16, marginRight: 4 },
    messageActionButtonSeparator: {
      width: hairline,
      height: 10,
      marginHorizontal: 6,
      backgroundColor: colors.borderColor,
    },
    groupIconThreadItem: { width: 20, height: 20 },
    errorGiphy: { ...text(15, colors.descTextColor), textAlign: 'center', padding: GUTTER },
  });
};

/** Members, their profiles, and the points, achievements and ranks they earn. */
export const members = ({ colors, text, calcFontSize }: Ink) => {
  // Shared by the join date, the titles of counts and the titles of profile items.
  // xProfileNicename looks alike but is made apart, because its 14 goes through calcFontSize.
  const profileMeta = text(14, colors.descLightTextColor);

  // The avatar is a circle only as long as its radius is half its side, 44 for 88. The uppercase
  // of advancedSearchLabel changes how the label is drawn, not the string itself.
  return StyleSheet.create({
    xProfileNicename: text(calcFontSize(14), colors.descLightTextColor),
    xProfileJoined: profileMeta,
    xProfileTitle: text(24, colors.headingsColor, 'bold'),
    xProfileCount: text(17, colors.textColor, 'semiBold'),
    xProfileCountTitle: profileMeta,
    xProfileSectionText: text(20, colors.headingsColor, 'bold'),
    xProfileItemTitle: profileMeta,
    xProfileItemValue: text(16),
    xProfileItemLink: text(16, colors.primaryColor),
    xProfileItemTextArea: { ...text(16), lineHeight: calcFontSize(23.52) },
    xProfileSubtitle: text(15, colors.descTextColor),
    profileCoverEditTitle: text(17, colors.textColor, 'semiBold'),
    profileCoverEditDesc: text(14, colors.descTextColor),
    pointsTitle: text(17, colors.textColor, 'semiBold'),
    pointsSubTitle: text(13, colors.descLightTextColor),
    achievementTitle: text(17, colors.textColor, 'semiBold'),
    achievementSubtitle: text(13, colors.descLightTextColor),
    achievementContent: { ...text(15, colors.descTextColor), lineHeight: calcFontSize(22) },
    achievementSheetInnerContent: { padding: GUTTER },
    rankTitle: text(17, colors.textColor, 'semiBold'),
    rankDesc: text(14, colors.descTextColor),
    socialProfileAvatar: { width: 88, height: 88, borderRadius: 44 },
    profileHeaderColor: { backgroundColor: colors.headerBg },
    profileAlbumHeaderText: text(20, colors.headingsColor, 'bold'),
    profileAlbumText: text(15, colors.textColor, 'medium'),
    advancedSearchLabel: { ...text(14, colors.descLightTextColor, 'medium'), textTransform: 'uppercase' },
  });
};

/**
 * No text is shared between entries here, so the sheet is built directly. groupSelect pushes its
 * contents to both ends of a row that can grow beyond 46.
 */
export const groups = ({ colors, text }: Ink) =>
  StyleSheet.create({
    parentGroupSubTitle: text(13, colors.descLightTextColor),
    parentGroupTitle: text(17, colors.textColor, 'semiBold'),
    groupSelect: { ...inRow, minHeight: 46, justifyContent: 'space-between' },
    groupManageSectionTitle: text(17, colors.headingsColor, 'semiBold'),
    groupManageSectionSubtitle: { ...text(14, colors.descTextColor), marginTop: 4 },
    groupInviteMessageText: text(15, colors.descTextColor),
  });

export const media = ({ colors, text, calcFontSize, borderBelow }: Ink) => {
  // Players fill their frame; a site's own code may round them.
  const square = { borderRadius: 0 };

  // mediaItem needs overflow 'hidden' for its rounded corners to cut off what lies inside.
  // blockListItemVisibleContainer lets its content stick out instead, and its margin of -1 moves
  // it one unit up over what comes before. The restriction message and its action get the same
  // calculated size, so they differ only in colour and weight.
  return StyleSheet.create({
    mediaItem: { borderRadius: 8, overflow: 'hidden' },
    changeVideoThumbTitle: text(17, colors.textColor, 'semiBold'),
    uploadImageText: { ...text(15, colors.primaryColor, 'medium'), textAlign: 'center' },
    videoUploadProgressText: text(13, colors.whiteColor, 'semiBold'),
    webVideoPlayer: square,
    localVideoContainer: square,
    localVideoPlayer: square,
    offlineVideoContainer: square,
    videoBlockContainer: { flex: 1 },
    folderTitle: text(16, colors.textColor, 'medium'),
    documentTitle: text(16, colors.textColor, 'medium'),
    documentMeta: text(13, colors.descLightTextColor),
    blogItemTitle: text(15, colors.textColor, 'semiBold'),
    blogItemImageStyle: { borderRadius: 14 },
    blogItemAuthorText: text(13, colors.descLightTextColor),
    blockListItemContainer: { overflow: 'hidden' },
    blockListItemVisibleContainer: { overflow: 'visible', marginTop: -1 },
    blockScreenBlockWrap: { paddingVertical: 12, ...borderBelow },
    restrictionMessage: { ...text(calcFontSize(16), colors.descTextColor, 'medium'), textAlign: 'center' },
    restrictionAction: { ...text(calcFontSize(16), colors.primaryColor, 'bold'), textAlign: 'center' },
    restrictionActionIcon: { width: 20, height: 20, marginRight: 8 },
  });
};

/**
 * As in the activity sheet, the 15 given to lineHeight must follow the size of productDescription.
 * The price texts of a collapsable product are 15 where the normal ones are 17, while both
 * descriptions stay at 13. The text for a missing price keeps that 13 too and changes only the
 * colour, so it can take a description's place without altering the size.
 */
export const purchases = ({ colors, text, lineHeight }: Ink) =>
  StyleSheet.create({
    productDescription: { ...text(15, colors.descTextColor), lineHeight: lineHeight(1.4, 15) },
    iapSelectProductTitle: text(20, colors.headingsColor, 'bold'),
    iapLabelText: text(13, colors.descLightTextColor, 'medium'),
    iapProductTitle: text(17, colors.textColor, 'semiBold'),
    iapProductPrice: text(17, colors.secondaryButtonColor, 'semiBold'),
    iapCollapsableProductPrice: text(15, colors.secondaryButtonColor, 'semiBold'),
    iapProductPriceDescription: text(13, colors.descLightTextColor),
    iapCollapsableProductPriceDescription: text(13, colors.descLightTextColor),
    iapProductMissingPriceDescription: text(13, colors.warningColor),
    iapPurchasedLabel: text(13, colors.successColor, 'semiBold'),
  });
