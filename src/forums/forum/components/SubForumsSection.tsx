/*
 * Renders the titled list of sub-forums, if there are any, and below it the title of the next
 * section. That second title appears with or without sub-forums.
 */
import { memo, type ReactNode } from 'react';
import { Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useLook } from '@/ui/theme/look';
import type { ForumViewModel } from '../viewModel';
import { SubForumList } from './SubForumList';

interface Props {
  /**
   * Compared by identity. The same array keeps the last output even if the other props have
   * changed, so a change in renderTitle shows up only along with a new array.
   */
  subForums: ForumViewModel['subForums'];
  /** Renders a section title. */
  renderTitle: () => ReactNode;
  subforumsWrapStyle?: StyleProp<ViewStyle>;
}

/** The sub-forums, between a forum's cover image and its discussions. */
export const SubForumsSection = memo(
  ({ subForums, renderTitle, subforumsWrapStyle }: Props) => {
    const { t, global } = useLook();
    return (
      <>
        {subForums.length > 0 && (
          <View style={subforumsWrapStyle}>
            <Text role="heading" style={global.screenTitle}>
              {t('forum:subforumsTitle')}
            </Text>
            <SubForumList subForums={subForums} />
          </View>
        )}
        {renderTitle()}
      </>
    );
  },
  (before, after) => before.subForums === after.subForums,
);
