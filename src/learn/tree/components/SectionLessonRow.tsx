/*
 * Connects an entry to the list row that has its ring in front, with the step count and fold
 * button at the end. Whether it opens depends on the entry's access and on the login state in the
 * store.
 */
import { StyleSheet, View } from 'react-native';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Icon } from '@/ui/icons';
import { useTheme } from '@/ui/theme';
import { isUnlockedOnPage } from '../access';
import { FoldButton, LessonProgressSteps, titleOfEntry, type ItemProps } from './Item';
import { ProgressListItem } from './StepListItem';

/** A row of the section screen. A locked one is silent, and for a guest all are locked. */
export function SectionLessonRow(props: ItemProps) {
  const { item, blockType, count = 0, completedSteps = 0, onClick } = props;
  const { global, colors } = useTheme();
  // The selector returns a boolean, so a change in `auth` redraws the row only if it changes this
  // answer.
  const isAllowed = useAppSelector(({ auth }) => isUnlockedOnPage(item, auth.isLoggedIn));
  // The percent is always counted from the steps here, 1 of 4 giving 25, and NaN from 0 of 0
  // becomes 0. The fold button does not depend on the lock, so a locked row can still unfold.
  return (
    <ProgressListItem
      item={{
        id: item.id,
        completed: item.completed,
        title: titleOfEntry(item),
        progression: (100 * completedSteps) / count || 0,
      }}
      global={global}
      colors={colors}
      allowNavigation={isAllowed}
      onPress={isAllowed ? onClick : undefined}
      rightSideJSX={
        count > 0 && (
          <>
            <LessonProgressSteps blockType={blockType} count={count} completedSteps={completedSteps} />
            <FoldButton {...props}>
              <View style={styles.disc}>
                <Icon fontIconName="angle-right" weight={400} size={13} tintColor="#999" />
              </View>
            </FoldButton>
          </>
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  disc: {
    width: 26,
    height: 26,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#EEEEEF',
  },
});
