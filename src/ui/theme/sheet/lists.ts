/*
 * Builds the styles of list rows and of the discussion screens. Plain rows, texts and tags stand
 * next to entries for the state of a row, such as sticky, closed or spam, which set a ground and a
 * coloured edge but no padding or direction. Those are therefore to be laid over a row style and
 * not used in its place.
 */
import { StyleSheet } from 'react-native';
import { GUTTER } from '../constants';
import { clear, inRow, type Ink } from './ink';

/** Rows of every list, and those of forums, topics and replies. */
export const listItems = ({ colors, text, shade, borderBelow }: Ink) => {
  // Shared by three entries: listItem adds the line below, forumListItem takes it as it is, and
  // replyListItem turns it into a column, which works because its flexDirection comes after the
  // spread.
  const row = { flexDirection: 'row', paddingVertical: 14, paddingHorizontal: GUTTER } as const;
  // The transparent ground lets the tint of a sticky, closed or spam row show behind the text.
  const meta = { ...text(13, colors.descLightTextColor), ...clear };
  // The edge takes 2 points of the row's width, so the content of a marked row starts that much
  // further in.
  const marked = (color: string) => ({ borderLeftWidth: 2, borderLeftColor: color });

  // Where shade gives undefined, the text in itemLightMeta falls back to the full text colour
  // through the default of text, while a ground is just left unset and the coloured edge still
  // shows the state.
  return StyleSheet.create({
    listItem: { ...row, ...borderBelow },
    forumListTitle: text(17, colors.textColor, 'semiBold'),
    forumListItem: row,
    replyListItem: { ...row, flexDirection: 'column' },
    itemHeader: inRow,
    itemContent: { flex: 1 },
    itemFooterMeta: meta,
    itemFooter: { ...inRow, justifyContent: 'space-between', marginTop: 12 },
    itemLeft: { marginRight: 12 },
    itemName: { ...text(17, colors.headingsColor, 'medium'), ...clear },
    itemText: { ...text(15), ...clear },
    itemAuthorName: text(15, colors.textColor, 'semiBold'),
    itemMeta: meta,
    optionItemIcon: { width: 24, height: 24, marginEnd: 14 },
    progressCount: text(13, colors.descTextColor, 'medium'),
    itemLightMeta: text(13, shade(colors.textColor, 0.5)),
    itemTitle: text(17, colors.textColor, 'semiBold'),
    subForumTitle: text(14, colors.textColor),
    itemTopicTitle: text(17, colors.textColor, 'semiBold'),
    itemDesc: text(16, colors.descTextColor),
    itemAltDesc: text(14, colors.descTextColor),
    itemAvatar: { width: 40, height: 40, borderRadius: 20 },
    itemSubforums: { ...inRow, flexWrap: 'wrap', marginTop: 8 },
    itemSticky: { backgroundColor: shade(colors.notifColor, 0.2), ...marked(colors.notifColor) },
    itemClosed: { opacity: 0.6, backgroundColor: colors.bodyBg, ...marked(colors.borderColor) },
    itemSpam: { backgroundColor: shade(colors.warningColor, 0.3), ...marked(colors.warningColor) },
    itemBox: { padding: 8, backgroundColor: colors.bodyBg },
    itemBoxInner: { padding: 16, borderRadius: 12, backgroundColor: colors.bodyFrontBg },
    itemBoxTitle: {},
    topicSingleTitle: text(24, colors.headingsColor, 'bold'),
    topicMediaItem: { width: 76, height: 76, borderRadius: 8, marginRight: 8 },
    topicTag: {
      minHeight: 28,
      borderRadius: 14,
      justifyContent: 'center',
      paddingHorizontal: 12,
      marginRight: 8,
      marginBottom: 8,
      backgroundColor: colors.secondaryButtonBg,
    },
    topicTagText: text(13, colors.secondaryButtonColor, 'medium'),
    moveToText: text(15, colors.descTextColor),
  });
};
