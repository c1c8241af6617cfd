/*
 * Draws one activity post, from its header down to the notice that comments are closed. `Post`
 * gets its handlers once from `useActivityHandlers` and shares them among header, body, footer and
 * options menu. External code may replace the header or add something below the body through the
 * two `HookComponent` slots. The exported component gives `Post` a key of id and reported state:
 * when `reported` of post 12 goes from false to true, the key changes from `12 false` to `12 true`
 * and the row starts afresh with new state.
 */
import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTranslation } from '@/i18n';
import { GamipressBadges } from '@/members/gamification/components/GamipressBadges';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useTheme } from '@/ui/theme';
import { indentation } from '../../comments/layout';
import { ActivityFooter } from '../../reactions/components/ActivityFooter';
import type { ActivityViewModel } from '../../viewModel';
import type { LinkHandlers } from '../links';
import { useActivityHandlers, type HandlerInputs } from '../useActivityHandlers';
import { ActivityItemBody } from './ActivityItemBody';
import { ActivityItemHeader, type ActivityItemHeaderProps } from './ActivityItemHeader';
import { ActivityOptionsMenu } from './ActivityOptionsMenu';

/**
 * `Post` doesn't read these itself; they travel in `inputs` to the header, which decides on the
 * pin and the privacy badge with them.
 */
type Marks = Pick<
  ActivityItemHeaderProps,
  'privacyModalVisible' | 'hidePrivacy' | 'activitiesFilter' | 'isGroupScreen'
>;

export interface ActivityItemProps extends HandlerInputs, LinkHandlers, Marks {
  item: ActivityViewModel;
  /** False where the options button stands elsewhere. */
  showPrivacyOptions?: boolean;
  /** On the post's own screen. */
  isSingle?: boolean;
  lightMode?: boolean;
  errorMessage?: string | null;
  style?: StyleProp<ViewStyle>;
}

function Post(props: ActivityItemProps) {
  // What is named here is kept out of `inputs`, and so doesn't reach the header by that spread.
  // `errorMessage`, for one, goes to the options menu instead.
  const { item, showPrivacyOptions = true, isSingle, lightMode, errorMessage, style, ...inputs } = props;
  const { t } = useTranslation();
  const { global, colors, tagsStyles } = useTheme();
  const navigation = useNavigation();
  const currentUser = useAppSelector(({ user }) => user.userObject);
  const handlers = useActivityHandlers(item, props);
  const { ActivityHeaderComponent, AfterActivityContentComponent } = getExternalCodeSetup().activitiesScreenApi;

  // Handed over as a function, so that the header, or its custom replacement, picks the place in
  // its own row. A false `showPrivacyOptions` makes it return false, which React draws as nothing.
  const renderActivityOptions = () =>
    showPrivacyOptions && (
      <ActivityOptionsMenu item={item} lightMode={lightMode} errorMessage={errorMessage} {...handlers} />
    );

  // Props named after `inputs` win over equal names in it, as the handlers win over `props` in the
  // body. A scheduled post gets no footer.
  return (
    <View style={style}>
      <View style={styles.post}>
        <HookComponent
          Default={ActivityItemHeader}
          Custom={ActivityHeaderComponent}
          {...inputs}
          {...{ item, t, global, colors, tagsStyles, renderActivityOptions }}
          user={currentUser}
          showAvatar
          onChangePrivacy={handlers.onChangePrivacy}
        />
        <GamipressBadges
          user={item.user}
          navigation={navigation}
          badges={item.gamipressBadges}
          containerStyle={styles.badges}
        />
        <ActivityItemBody {...props} {...handlers} />
        <HookComponent Custom={AfterActivityContentComponent} item={item} currentUser={currentUser} />
      </View>
      {!item.isSchedulePost && (
        <View style={[styles.footer, isSingle && global.bottomBorder]}>
          <ActivityFooter item={item} onComment={handlers.onComment} lightMode={lightMode} />
        </View>
      )}
      {item.comment_closed_notice ? (
        <Text style={[global.activityUsername, styles.notice, { backgroundColor: colors.bodyBg }]}>
          {item.comment_closed_notice}
        </Text>
      ) : null}
    </View>
  );
}

/** One post. A list hands its rows on to other posts, which must not take over players or expanded texts. */
export const ActivityItem = memo((props: ActivityItemProps) => (
  <Post key={`${props.item.id} ${props.item.reported}`} {...props} />
));

const styles = StyleSheet.create({
  post: { paddingHorizontal: indentation, paddingTop: 16 },
  footer: { paddingHorizontal: indentation },
  badges: { marginBottom: 10 },
  notice: { textAlign: 'center', paddingHorizontal: indentation, paddingVertical: 12 },
});
