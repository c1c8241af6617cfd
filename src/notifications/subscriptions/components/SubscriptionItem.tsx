/*
 * Draws one row of the member's subscriptions: a picture, the title, up to two HTML remarks and a
 * round button to unsubscribe. The row keeps no state of its own, so what it shows as being
 * removed and what a press on the button does both come in as props. A press on the title opens
 * the forum or topic embedded in the record, and otherwise the record's link. Links inside the
 * remarks go through the same openLink as that fallback.
 */
import { ActivityIndicator, StyleSheet, Text, TouchableOpacity, View, type TextStyle } from 'react-native';
import type { SubscriptionRecord } from '@/api/records';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { titleTrim } from '@/lib/text';
import { openForumSingleScreen, openTopicSingleScreen, type Navigation } from '@/navigation';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { Avatar } from '@/ui/images';
import { linesOf } from '@/ui/react/useHasLargeText';
import { FontWeights, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

const GREY = '#888A93';

export type OpenLink = (event: unknown, url: string) => unknown;

/**
 * The bold weight is given from outside because the two remarks differ: the parent line passes
 * "normal", which flattens its b and strong tags, while the description keeps them semibold.
 */
const Remark = ({ html, bold, openLink }: { html: string; bold: TextStyle['fontWeight']; openLink: OpenLink }) => {
  const { global, colors } = useLook({});
  return (
    <HtmlRenderer
      source={{ html }}
      baseStyle={global.helperText}
      tagsStyles={{
        p: { margin: 0 },
        b: { fontWeight: bold },
        strong: { fontWeight: bold },
        a: { color: colors.descTextColor, textDecorationLine: 'none' },
      }}
      renderersProps={{ a: { onPress: openLink } }}
      containerStyle={styles.wide}
    />
  );
};

interface Props {
  item: SubscriptionRecord;
  navigation: Navigation;
  openLink: OpenLink;
  /**
   * Puts a spinner in the place of the button, so the same row can't be asked to go twice.
   */
  isRemoving: boolean;
  /**
   * A press on the button just calls this; asking for confirmation is left to the owner of the
   * list.
   */
  onRemove: () => unknown;
}

export const SubscriptionItem = ({ item, navigation, openLink, isRemoving, onRemove }: Props) => {
  const { global, colors, t } = useLook({});
  const title = titleTrim(item.title);
  const open = () => {
    // Both stay falsy unless the type matches and the record was embedded. A group, or a topic
    // without its embedded record, therefore falls through to the link, and with no link either
    // the press does nothing.
    const forum = item.type === 'forum' && item._embedded?.forum?.[0];
    const topic = item.type === 'topic' && item._embedded?.topic?.[0];
    if (forum) openForumSingleScreen(navigation, forum);
    else if (topic) openTopicSingleScreen(navigation, topic);
    else if (item.link) openLink(undefined, item.link);
  };

  return (
    <View style={styles.row}>
      <Avatar size={40} source={{ uri: item.icon?.thumb ?? '' }} imageStyle={item.type === 'forum' && styles.square} />
      <View style={[styles.besidePicture, global.bottomBorder]}>
        <View style={styles.wide}>
          <DebouncedTouchable key={item.id} onPress={open} hitSlop={12}>
            <Text numberOfLines={linesOf(1)} style={global.semiboldText}>
              {title}
            </Text>
          </DebouncedTouchable>
          {item.parent_html ? (
            <View style={styles.remark}>
              <Icon fontIconName="corner-right" size={13} tintColor={GREY} />
              <Remark html={item.parent_html} bold="normal" openLink={openLink} />
            </View>
          ) : null}
          {item.description_html ? (
            <View style={styles.remark}>
              <Remark html={item.description_html} bold={FontWeights.semiBold} openLink={openLink} />
            </View>
          ) : null}
        </View>
        {isRemoving ? (
          <ActivityIndicator size="small" color={colors.textIconColor} />
        ) : (
          <TouchableOpacity
            accessibilityRole="button"
            accessibilityLabel={`${t('notificationSubscriptions:unsubscribe')}: ${title}`}
            hitSlop={20}
            onPress={onRemove}
            style={styles.remove}
          >
            <Icon fontIconName="times" size={14} tintColor={GREY} />
          </TouchableOpacity>
        )}
      </View>
    </View>
  );
};

/**
 * The remove button is a circle because its radius of 10 is half its side of 20. With a hitSlop of
 * 20 on each side it takes touches on up to 60 by 60 points.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingStart: GUTTER },
  square: { borderRadius: 4 },
  besidePicture: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 20,
    minHeight: 64,
    paddingVertical: 10,
    paddingEnd: GUTTER,
  },
  wide: { flex: 1 },
  remark: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 2 },
  remove: {
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.08)',
  },
});
