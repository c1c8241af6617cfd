/*
 * Lists a block's forums as rows with an avatar, a title, a short description and a topic count.
 * The view turns each record into a view model with forumToViewModel, and the row takes its texts
 * and its press handler, toSingle, from that model. All rows share one options object holding the
 * translator, the profile navigation and the forum actions.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { Forum } from '@/api/records';
import { forumsActions } from '@/forums/forum/actions';
import { getForumAvatarSource } from '@/forums/forum/avatar';
import { forumToViewModel, type ForumViewModel } from '@/forums/forum/viewModel';
import { shortContent } from '@/lib/text';
import { useActions } from '@/store/react/useActions';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Avatar } from '@/ui/images';
import { blockWidgetHOC, type WidgetProps } from './frame/blockWidgetHOC';
import { inColor, WidgetFrame, type RowProps } from './frame/WidgetFrame';
import { createBlockForumsSelector } from './selectors';

/**
 * The bottom border belongs to the text column and not to the row, so the dividing line starts
 * after the avatar, 50 + 10 = 60 from the row's start. The last row has neither the line nor the
 * margin below.
 */
function ForumWidgetItem({ forum, isLast, textColor, global }: RowProps & { forum: ForumViewModel }) {
  // An empty result leaves out the whole Text, as an empty one would still add its bottom margin
  // of 8.
  const description = shortContent(forum.shortContent);
  return (
    <DebouncedTouchable onPress={forum.toSingle} style={[styles.row, !isLast && styles.aboveNext]}>
      <Avatar size={50} source={getForumAvatarSource(forum)} style={styles.avatar} />
      <View style={[styles.text, !isLast && global.bottomBorder]}>
        <Text style={[global.itemTitle, styles.title, inColor(textColor)]}>{forum.title}</Text>
        {description !== '' && (
          <Text numberOfLines={2} style={[global.itemDesc, styles.description]}>
            {description}
          </Text>
        )}
        <Text style={global.itemMeta}>{forum.topicCount}</Text>
      </View>
    </DebouncedTouchable>
  );
}

type ViewProps = WidgetProps<Forum>['view'] & { forums?: Forum[]; onForumSeeAllClick: () => unknown };

/**
 * The forums are taken out of the props to give them a default, so they have to be put back into
 * the object that WidgetFrame gets as `of`.
 */
function ForumsWidgetView({ forums = [], onForumSeeAllClick, ...view }: ViewProps) {
  const { t, global, colors, parentStyle, toUserBasedOnSettings } = view;
  // useActions is a hook, so it is called once here and not in the map callback, where the number
  // of calls would follow the number of forums.
  const options = { t, toUserBasedOnSettings, forumActions: useActions(forumsActions) };
  return (
    <WidgetFrame of={{ ...view, forums }} name="forums" count={forums.length} onSeeAll={onForumSeeAllClick}>
      <View style={global.widgetContent}>
        {forums.map((forum, at) => (
          <ForumWidgetItem
            key={forum.id}
            forum={forumToViewModel(forum, options)}
            isLast={at === forums.length - 1}
            textColor={parentStyle?.textColor}
            global={global}
            colors={colors}
          />
        ))}
      </View>
    </WidgetFrame>
  );
}

export const ForumsWidget = blockWidgetHOC('forums', createBlockForumsSelector, ({ view, items, seeAll }) => (
  <ForumsWidgetView {...view} forums={items} onForumSeeAllClick={seeAll} />
));

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  aboveNext: { marginBottom: 12 },
  avatar: { marginEnd: 10 },
  text: { flex: 1, paddingBottom: 13 },
  title: { marginTop: 2, marginBottom: 4 },
  description: { marginBottom: 8 },
});
