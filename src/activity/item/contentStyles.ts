/*
 * Turns the theme into the style maps that `ActivityItemBody` passes to `ActivityContent`, one by
 * tag and one by class. Just the theme and fixed measures go in, so equal themes give equal
 * styles.
 */
import { StyleSheet } from 'react-native';
import { rememberRecord } from '@/lib/remember';
import type { useTheme } from '@/ui/theme';
import { CARD_PADDING } from './sizes';

/** How a post's HTML looks: by tag, and by the classes of the site's forum, blog and points activities. */
export const contentStylesOf = rememberRecord(({ global, colors }: ReturnType<typeof useTheme>) => {
  // A theme whose regular text has no size falls back to 15, which gives the points description a
  // line height of 18, from 17.55 rounded up.
  const { fontSize = 15 } = global.regularText;
  // The class names must match the site's HTML letter by letter, `tq-reply-lable` included, or
  // their styles don't apply. `tq-content-wrp` is put around blog posts by `ActivityItemBody`.
  return {
    tags: {
      a: { color: colors.linkColor, textDecorationLine: 'none', marginBottom: 9 },
      p: { color: colors.textColor, marginTop: 0, marginBottom: 9, lineHeight: global.content.lineHeight },
    },
    classes: {
      'activity-discussion-title-wrap': {
        fontWeight: 'bold',
        fontSize,
        padding: CARD_PADDING,
        paddingBottom: 8,
        marginBottom: 0,
        borderTopLeftRadius: 8,
        borderTopRightRadius: 8,
      },
      'tq-reply-lable': { color: colors.descLightTextColor, fontWeight: '400' },
      'tq-content-inr-wrap': { padding: CARD_PADDING, paddingTop: 0, marginBottom: -12 },
      'tq-post-title': { fontWeight: 'bold', fontSize, color: colors.textColor },
      'tq-content-wrp': { padding: CARD_PADDING },
      'gamipress-points-award': {
        flexDirection: 'row',
        flexWrap: 'wrap',
        alignItems: 'center',
        justifyContent: 'center',
      },
      'user-has-earned': {
        padding: CARD_PADDING,
        borderRadius: 5,
        backgroundColor: colors.bodyFrontBg,
        borderWidth: StyleSheet.hairlineWidth,
        borderColor: colors.borderColor,
      },
      'wp-post-image': { width: 50, height: 50 },
      'gamipress-points-type-image': { width: 50, marginRight: 15 },
      'gamipress-points-type-description': { flex: 1, lineHeight: Math.ceil(fontSize * 1.17) },
    },
  };
});
