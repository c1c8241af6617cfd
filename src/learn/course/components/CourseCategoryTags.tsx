/*
 * Lists a course's categories as small tags that wrap onto further lines, and reports a tapped one
 * to the caller.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { CourseCategory } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { useTheme } from '@/ui/theme';

interface Props {
  list: CourseCategory[];
  /**
   * The result is ignored, so a handler may return anything, such as the timer id that comes from
   * CourseAbout.
   */
  toCourseCategory: (category: CourseCategory) => unknown;
}

export function CourseCategoryTags({ list, toCourseCategory }: Props) {
  const { global } = useTheme();
  // The category's id is the key, so the list must not hold the same category twice.
  return (
    <View style={styles.tags}>
      {list.map((category) => (
        <DebouncedTouchable
          key={category.id}
          hitSlop={9}
          onPress={() => toCourseCategory(category)}
          style={[global.courseCategoryTag, styles.tag]}
        >
          <Text style={global.courseCategoryTagInner}>{titleTrim(category.name)}</Text>
          <Icon fontIconName="angle-right" weight={300} size={20} tintColor="#aaa" />
        </DebouncedTouchable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  tags: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 10 },
  tag: { paddingEnd: 4 },
});
