/*
 * Draws the title, author and date over a course's cover, and fades the title out as the page
 * scrolls. CourseTitleBlock reads the settings that show or hide the author and the date, and
 * hands the title and the author row to custom components where there are any. Both built-in parts
 * and the date take their colour from useInk, so they change together with lightStyle. The date
 * formatter is exported for other parts of the course screen.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import Animated, { useAnimatedStyle, type AnimatedProps } from 'react-native-reanimated';
import type { MemberRecord } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { formatDate } from '@/lib/dates';
import { limitCharacterUpto } from '@/lib/text';
import { useToUserBasedOnSettings } from '@/navigation';
import { Features, getBestImageVariant, isFeatureEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { between, type AnimatedNumber } from '@/ui/header';
import { Avatar } from '@/ui/images';
import { MAX_SCALE_ON_PICTURES, useTheme, WHITE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { useIsAuthorHidden } from '../../card/useCourseCard';
import { authorNameOf } from '../../card/WidgetItemCourseUser';
import type { FullCourse } from '../fullViewModel';

/**
 * Gives back a function that formats a date string in the app's language. Being a hook, it must be
 * called on each render, while the function it returns can be called conditionally or passed on as
 * a prop.
 */
export const useCourseDate = () =>
  formatDate(
    useAppSelector(({ config }) => config.language),
    false,
    'll',
  );

/** White on a cover. */
const useInk = (lightStyle: boolean) => {
  const { textColor } = useTheme().colors;
  return { color: lightStyle ? WHITE_COLOR : textColor };
};

function Title({
  course,
  lightStyle,
  animatedOpacity,
}: {
  course: FullCourse;
  lightStyle: boolean;
  /**
   * A whole animated style, not a number. A custom title has to put it on an animated view for the
   * fade to work.
   */
  animatedOpacity: AnimatedProps<ViewProps>['style'];
}) {
  const { global } = useTheme();
  return (
    <Animated.View style={animatedOpacity}>
      <Text
        role="heading"
        maxFontSizeMultiplier={MAX_SCALE_ON_PICTURES}
        style={[global.courseHeaderTitle, styles.title, useInk(lightStyle)]}
      >
        {course.title}
      </Text>
    </Animated.View>
  );
}

/**
 * The built-in author row. It draws nothing without a user, but that check stands after the hooks,
 * since React needs the same hooks in the same order when the author turns up in a later render.
 */
function RenderCourseAdminConnected({ user, lightStyle }: { user?: MemberRecord; lightStyle: boolean }) {
  const { global } = useTheme();
  const ink = useInk(lightStyle);
  const toUserBasedOnSettings = useToUserBasedOnSettings(useNavigation());
  if (!user) return null;
  // Prefers the set of avatar sizes, asking for the variant for 96, and falls back on the thumb.
  // The result may be a boolean or undefined, which is why only a string is passed on as the
  // address.
  const picture = user.avatar_urls
    ? getBestImageVariant<string | boolean>({ ...user.avatar_urls }, 96)
    : user.avatar?.thumb;
  return (
    <DebouncedTouchable hitSlop={9} onPress={() => toUserBasedOnSettings(null, user)} style={styles.row}>
      <Avatar size={26} source={{ uri: typeof picture === 'string' ? picture : '' }} />
      <Text maxFontSizeMultiplier={MAX_SCALE_ON_PICTURES} style={[global.semiboldText, styles.small, ink]}>
        {limitCharacterUpto(authorNameOf(user), 25, true)}
      </Text>
    </DebouncedTouchable>
  );
}

interface Props {
  courseVM: FullCourse;
  lightStyle: boolean;
  scrollY: AnimatedNumber;
  /** Where the header bar takes the title over. */
  scrollRange: number;
}

/** Custom author rows get it as their press. The app's own row opens the profile by itself. */
const onUserProfilePress = () => {};

/** The title, author and date on a course's cover. */
export function CourseTitleBlock({ courseVM, lightStyle, scrollY, scrollRange }: Props) {
  const { t, global, colors } = useLook();
  const hooks = getExternalCodeSetup().courseSingleApi;
  const showsAuthor = !useIsAuthorHidden();
  const isDateVisible = useAppSelector((state) => isFeatureEnabled(state)(Features.COURSE_DATE_VISIBLE));
  // A course can come with an empty date. It then gets neither the date nor the dot before it,
  // even if the setting shows dates.
  const showsDate = isDateVisible && courseVM.date !== '';
  const dateOf = useCourseDate();
  // Built here and not inside the conditions below, because useInk is a hook. The dot and the date
  // share it.
  const small = [global.text, styles.small, useInk(lightStyle)];
  // Fades the title over the last 20 points before the header bar takes over. With a scrollRange
  // of 200 the opacity goes from 1 at 180 to 0 at 200. It reads scrollY inside the animated style,
  // so scrolling needs no render of this component.
  const animatedOpacity = useAnimatedStyle(() => ({
    opacity: between(scrollY.value, [scrollRange - 20, scrollRange], [1, 0]),
  }));
  return (
    <View style={styles.block}>
      <HookComponent
        Default={Title}
        Custom={hooks.CourseTitleComponent}
        course={courseVM}
        _globalStyles={global}
        {...{ colors, styles, lightStyle, animatedOpacity }}
      />
      <View style={[styles.row, styles.facts]}>
        {showsAuthor && (
          <HookComponent
            Default={RenderCourseAdminConnected}
            Custom={hooks.headerAuthorRenderer}
            user={courseVM.author}
            userId={courseVM.authorId}
            onPress={onUserProfilePress}
            {...{ lightStyle, t, global }}
          />
        )}
        {showsAuthor && showsDate && (
          <Text aria-hidden style={small}>
            •
          </Text>
        )}
        {showsDate && (
          <Text maxFontSizeMultiplier={MAX_SCALE_ON_PICTURES} style={small}>
            {dateOf(courseVM.date)}
          </Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { minHeight: 140, alignItems: 'center', justifyContent: 'flex-end', gap: 12, paddingBottom: 20 },
  title: { textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  // The largest texts don't fit beside each other.
  facts: { flexWrap: 'wrap', justifyContent: 'center' },
  small: { flexShrink: 1, fontSize: 14 },
});
