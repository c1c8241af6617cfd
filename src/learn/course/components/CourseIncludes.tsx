/*
 * Shows what a course holds before it is begun: a picture or video, some members, and lines for
 * lessons, topics, quizzes and the certificate. useDetails turns the course, the step counts, the
 * labels and a site setting into ready texts and flags. CourseIncludes gives that one object to
 * HookComponent, so the default Details and a custom component work from the same values. Details
 * itself decides little and mostly follows the flags.
 */
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { heightOf16By9 } from '@/lib/videoSize';
import type { Navigation } from '@/navigation';
import { isRtl } from '@/platform/layoutDirection';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Icon, type IconRecord } from '@/ui/icons';
import { Avatar } from '@/ui/images';
import { useLook } from '@/ui/theme/look';
import { useLearndashLabels } from '../../labels';
import { stepIcons } from '../../tree/components/Item';
import type { FullCourse } from '../fullViewModel';
import { CourseVideo, FeaturedImage } from './CourseVideo';

/** An empty text while the course's tree isn't known. */
type StepCount = number | '';

export interface IncludesProps {
  courseVM: FullCourse;
  /**
   * For each of the three counts 0 hides the line, an empty text shows it without a number, and
   * anything else shows it with the number.
   */
  lCount: StepCount;
  tCount: StepCount;
  qCount: StepCount;
  online: boolean;
  navigation: Navigation;
}

/**
 * These members are taken off the total, as their faces stand beside the text.
 */
const SHOWN_MEMBERS = 2;

/** From right to left the sign would end up behind the number. Two invisible marks hold them together. */
const signed = (count: number) => (isRtl() ? `\u2066+${count}\u2069` : `+${count}`);

/** What the details say, for the app's own and for those of custom code. */
function useDetails(props: IncludesProps) {
  const { courseVM, lCount, tCount, qCount } = props;
  const look = useLook();
  const { t } = look;
  const labels = useLearndashLabels();
  const learndashCourseParticipants = useAppSelector(
    ({ settings }) => settings.settings?.theme_options?.learndash_course_participants,
  );
  const hasCertificate = Boolean(courseVM.certificate?.available);
  // With 10 enrolled this is 8 and the text begins with "+8". With 2 or fewer, or a total that
  // isn't a number, the comparison further down fails and the text stays empty.
  const others = Number(courseVM.enrolledMembers) - SHOWN_MEMBERS;
  // An unknown count gives two spaces and the plural label, where the number would stand. Quizzes
  // pass their singular as the last argument to be used there instead. Labels that are undefined
  // become empty texts.
  const counted = (count: StepCount, slabel = '', plabel = '', unknown = plabel) =>
    count === '' ? `  ${unknown}` : t('course:itemCount', { count, slabel, plabel });
  // Custom components get all of this as props, so renaming or dropping a field can break them. A
  // video rules out the image background. The title tests against 0, so an unknown count also
  // shows it. The participants need both a member list that isn't empty and a setting that is a
  // number other than 0, so "0" hides them.
  return {
    ...props,
    ...look,
    labels,
    styles,
    learndashCourseParticipants,
    shouldShowParticipants: Boolean(courseVM.members?.length && Number(learndashCourseParticipants)),
    shouldShowImageBackground: !courseVM.videoUrl && courseVM.featuredUrl !== '',
    shouldShowVideo: Boolean(courseVM.videoUrl),
    shouldShowCourseIncludesTitle: [lCount, tCount, qCount].some((count) => count !== 0) || hasCertificate,
    shouldShowLessonsText: lCount !== 0,
    shouldShowTopicsText: tCount !== 0,
    shouldShowQuizzesText: qCount !== 0,
    shouldShowCertificatesText: hasCertificate,
    lessonsText: counted(lCount, labels.lesson, labels.lessons),
    topicsText: counted(tCount, labels.topic, labels.topics),
    quizzesText: counted(qCount, labels.quiz, labels.quizzes, labels.quiz),
    enrolledText: others > 0 ? `${signed(others)} ${t('course:enrolled')}` : '',
  };
}

function Line({ icon, text }: { icon: IconRecord; text: string }) {
  const { global, colors } = useLook();
  return (
    <View style={styles.line}>
      <Icon icon={icon} size={24} tintColor={colors.descLightTextColor} rtlStyleFix="handled" />
      <Text style={global.text}>{text}</Text>
    </View>
  );
}

/**
 * The props are typed by what useDetails returns, so a new field there is available here without a
 * second declaration.
 */
function Details(details: ReturnType<typeof useDetails>) {
  const { courseVM, t, global, colors, online } = details;
  const label = details.labels.course;
  const width = useWindowDimensions().width - 40;
  // Image and video share one size, so the texts below start at the same height with either. A
  // window of 390 gives a width of 350.
  const size = { width, height: heightOf16By9(width) };
  // The media's lower corners are rounded only when no participants follow directly beneath. The
  // video also gets the featured image, which isn't drawn separately in that case.
  return (
    <>
      <View style={[styles.media, !details.shouldShowParticipants && styles.allRounded]}>
        {details.shouldShowImageBackground && <FeaturedImage uri={courseVM.featuredUrl} {...size} />}
        {courseVM.videoUrl ? (
          <CourseVideo url={courseVM.videoUrl} feature={courseVM.featuredUrl} online={online} {...size} />
        ) : null}
      </View>
      <View style={styles.texts}>
        {details.shouldShowParticipants && (
          <View style={styles.participants}>
            {courseVM.members?.map(({ id, member_rest }, at) => (
              <Avatar
                key={id}
                size={26}
                source={{ uri: member_rest?.avatar?.thumb ?? '' }}
                style={[styles.face, at > 0 && styles.overlapping, { borderColor: colors.bodyFrontBg }]}
              />
            ))}
            <Text style={[global.text, styles.enrolled]}>{details.enrolledText}</Text>
          </View>
        )}
        {details.shouldShowCourseIncludesTitle && (
          <Text role="heading" style={global.courseIncludesTitle}>
            {t('course:includesTitle', { label })}
          </Text>
        )}
        {details.shouldShowLessonsText && <Line icon={stepIcons.lesson} text={details.lessonsText} />}
        {details.shouldShowTopicsText && <Line icon={stepIcons.topic} text={details.topicsText} />}
        {details.shouldShowQuizzesText && <Line icon={stepIcons.quiz} text={details.quizzesText} />}
        {details.shouldShowCertificatesText && (
          <Line icon={{ fontIconName: 'certificate', weight: 400 }} text={t('course:certificate', { label })} />
        )}
      </View>
    </>
  );
}

/** What a course holds, for those who haven't begun it. */
export const CourseIncludes = (props: IncludesProps) => (
  <HookComponent
    Default={Details}
    Custom={getExternalCodeSetup().courseSingleApi.CourseHeaderDetails}
    {...useDetails(props)}
  />
);

/**
 * The face's radius of 15 is half of 30, the avatar's 26 plus a border of 2 at both sides. From
 * the second face on, each moves 10 over the one before; marginStart makes that work from right to
 * left too.
 */
const styles = StyleSheet.create({
  media: { borderTopLeftRadius: 12, borderTopRightRadius: 12, overflow: 'hidden' },
  allRounded: { borderRadius: 12 },
  texts: { padding: 20, gap: 12 },
  participants: { flexDirection: 'row', alignItems: 'center', marginBottom: 4 },
  face: { borderWidth: 2, borderRadius: 15 },
  overlapping: { marginStart: -10 },
  enrolled: { marginStart: 6, fontSize: 13 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
