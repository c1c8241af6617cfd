import { memo, type ReactNode } from 'react';
import { Text, View, type StyleProp, type ViewStyle } from 'react-native';
import type { Translate } from '@/i18n';
import type { ForumViewModel } from '@/store/viewModels';
import type { GlobalStyles, ThemeColors } from '@/ui/theme';
import { SubForumList } from './SubForumList';

interface Props {
  forum: ForumViewModel;
  subForums: ForumViewModel['subForums'];
  t: Translate;
  global: GlobalStyles;
  colors: ThemeColors;
  /** Draws the title of what follows. */
  renderTitle: () => ReactNode;
  subforumsWrapStyle?: StyleProp<ViewStyle>;
}

/** What stands between a forum's cover and its discussions. */
export const SubForumsSection = memo(
  ({ subForums, t, global, colors, renderTitle, subforumsWrapStyle }: Props) => (
    <>
      {subForums.length > 0 && (
        <View style={subforumsWrapStyle}>
          <Text role="heading" style={global.screenTitle}>
            {t('forum:subforumsTitle')}
          </Text>
          <SubForumList subForums={subForums} global={global} colors={colors} />
        </View>
      )}
      {renderTitle()}
    </>
  ),
  (before, after) => before.subForums === after.subForums,
);
