/*
 * Shows a block's groups as cards in a horizontal scroller, each with a picture, a title and a
 * status line. The view converts every record with groupToViewModel and adds a press handler that
 * still holds the original record, which is what openGroup receives. A card stacks the group's own
 * image or icon over a default cover.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { Group } from '@/api/records';
import { getGroupAvatarImage, useGroupImageSettings } from '@/groups/cache/images';
import defaultCover from '@/groups/images/cover-image-square.png';
import { openGroup } from '@/groups/openScreens';
import { groupStatusTranslation } from '@/groups/texts';
import type { Translate } from '@/i18n';
import { groupToViewModel, type GroupViewModel } from '@/store/viewModels';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { AppImage } from '@/ui/images';
import { WHITE_COLOR } from '@/ui/theme';
import { calcImageDimensions, wStyles } from './cardSize';
import { blockWidgetHOC, type WidgetProps } from './frame/blockWidgetHOC';
import { CardScroller, WidgetFrame, type RowProps } from './frame/WidgetFrame';
import { createBlockGroupsSelector } from './selectors';

/**
 * The press handler isn't part of GroupViewModel. The view adds it when it builds the props.
 */
interface Props extends RowProps {
  viewModel: GroupViewModel & { onClick: () => unknown };
  t: Translate;
}

/**
 * The default cover is drawn first and gives the picture its size. The layer over it holds an
 * image if the source has a uri, and otherwise an icon whose props are the source itself, at 0.8
 * of the height: 80 for a height of 100. A group with an avatar gets a white backing, so the cover
 * can't show through a transparent image, while an empty avatar leaves the cover visible behind
 * the icon. An empty textColor falls back to the heading color.
 */
function GroupWidgetItem({ viewModel, textColor, global, colors, t }: Props) {
  const { calcWidth: width, calcHeight: height } = calcImageDimensions(true);
  const source = getGroupAvatarImage(viewModel, useGroupImageSettings());
  return (
    <DebouncedTouchable onPress={viewModel.onClick} style={{ width, marginEnd: wStyles.item }}>
      <View style={styles.picture}>
        <AppImage source={defaultCover} resizeMode="cover" style={{ width, height }} />
        <View style={[styles.over, viewModel.avatar !== '' && styles.backed]}>
          {'uri' in source ? (
            <AppImage source={source} resizeMode="cover" style={{ width, height }} />
          ) : (
            <Icon {...source} size={0.8 * height} tintColor={colors.textIconColor} />
          )}
        </View>
      </View>
      <View style={global.courseItemContent}>
        <Text numberOfLines={1} style={[global.widgetItemTitle, { color: textColor || colors.headingsColor }]}>
          {viewModel.title}
        </Text>
        <Text numberOfLines={1} style={[global.widgetItemDesc, styles.status]}>
          {groupStatusTranslation(t, viewModel)}
        </Text>
      </View>
    </DebouncedTouchable>
  );
}

type ViewProps = WidgetProps<Group>['view'] & {
  groups?: Group[];
  onGroupSeeAllClick: () => unknown;
  onGroupClick: (group: Group) => unknown;
};

/**
 * In each card, viewModel and textColor come after the spread of view, so they override anything
 * of the same name in it.
 */
const GroupsWidgetView = ({ groups = [], onGroupSeeAllClick, onGroupClick, ...view }: ViewProps) => (
  <WidgetFrame of={{ ...view, groups }} name="groups" count={groups.length} onSeeAll={onGroupSeeAllClick}>
    <CardScroller>
      {groups.map((group) => (
        <GroupWidgetItem
          key={group.id}
          {...view}
          viewModel={{ ...groupToViewModel(view.t, group), onClick: () => onGroupClick(group) }}
          textColor={view.parentStyle?.textColor}
        />
      ))}
    </CardScroller>
  </WidgetFrame>
);

export const GroupsWidget = blockWidgetHOC('groups', createBlockGroupsSelector, ({ view, items, seeAll }) => (
  <GroupsWidgetView
    {...view}
    groups={items}
    onGroupSeeAllClick={seeAll}
    onGroupClick={(group) => openGroup(view.navigation, group)}
  />
));

/**
 * Clipping on the picture rounds both layers at once. The upper layer is positioned absolutely, so
 * it covers the lower one without adding to the card's height.
 */
const styles = StyleSheet.create({
  picture: { borderRadius: 14, overflow: 'hidden', marginBottom: 8 },
  over: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  backed: { backgroundColor: WHITE_COLOR },
  status: { marginTop: 4 },
});
