/*
 * Draws the bar with the learner's main action: download the certificate, continue or start, buy,
 * enrol, or a locked button. Action picks one of them from the course's access, completion, price
 * and seats, in an order that matters. CourseActionBar puts the result in a row and passes it
 * through a hook, whose return value is what the bar finally shows. The screen asks hasActionBar
 * first whether there should be a bar at all.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import type { Navigation } from '@/navigation';
import { isAndroid } from '@/platform/os';
import type { StoreProductPair } from '@/purchases/products';
import { Icon } from '@/ui/icons';
import { DelayedLoader } from '@/ui/loaders';
import { WHITE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { PrimaryButton } from '@/ui/widgets';
import { useLearndashLabels } from '../../labels';
import { usePreviewDocument } from '../../usePreviewDocument';
import type { FullCourse } from '../fullViewModel';
import { seatsOf } from '../seats';

/**
 * Products and navigation aren't used by Action. They are here for the hook that may change the
 * buttons.
 */
interface Props {
  courseVM: FullCourse;
  possibleToBuy: boolean;
  products: StoreProductPair[];
  hasStarted: boolean;
  startCourse: () => void;
  continueCourse: () => void;
  priceComponentRender: () => ReactNode;
  navigation: Navigation;
}

/**
 * The label comes before the spread, so a caller can replace it. The style is taken out and merged
 * last, so that it adds to the base and dimmed styles instead of replacing them.
 */
const Button = ({ style, ...button }: Parameters<typeof PrimaryButton>[0]) => (
  <PrimaryButton
    accessibilityLabel={button.title}
    {...button}
    style={[styles.button, button.disabled && styles.disabled, style]}
  />
);

function CertificateButton({ certificate }: Pick<FullCourse, 'certificate'>) {
  const { t } = useLook();
  const { preview, downloading } = usePreviewDocument();
  return (
    <Button
      title={t('course:downloadCertificate')}
      loading={downloading}
      onPress={() => preview(certificate?.link ?? '', certificate?.filename ?? '')}
    >
      <Icon fontIconName="certificate" weight={400} size={20} tintColor={WHITE_COLOR} styles={styles.icon} />
    </Button>
  );
}

/** The one thing to do in the learner's situation. */
function Action({ courseVM, possibleToBuy, hasStarted, startCourse, continueCourse, priceComponentRender }: Props) {
  const { t, colors } = useLook();
  const label = useLearndashLabels().course || 'Course';
  const { canEnroll, hasAccess } = courseVM;
  const seats = seatsOf(courseVM.courseStatus);

  // Access comes before any offer, so someone who already has the course isn't asked to buy or
  // take it. Within it, completion comes first.
  if (canEnroll && hasAccess) {
    if (courseVM.completed) return <CertificateButton certificate={courseVM.certificate} />;
    // Seats can change the label for starting, but not the one for continuing.
    const title = hasStarted ? t('course:continue') : seats.labelFor(t('course:startCourseButton', { label }));
    // This key differs from the one of the enrol button. When enrolment succeeds React therefore
    // mounts a new button and carries no inner state over.
    return <Button key="study" title={title} disabled={seats.areClosed} onPress={continueCourse} />;
  }
  // The offer is tested before canEnroll, so a course on sale shows its price even when enrolling
  // directly isn't possible.
  if (possibleToBuy) return priceComponentRender();

  const closed = {
    title: t('course:locked'),
    style: { backgroundColor: colors.borderColor },
    labelStyle: { color: colors.descTextColor },
  };
  // This locked button is disabled and thus also dimmed to 0.6. The one below has the same title
  // and colours, but isn't dimmed.
  if (!canEnroll) {
    return (
      <DelayedLoader loaderDelay={2000} renderChildrenDirectly>
        <Button {...closed} disabled />
      </DelayedLoader>
    );
  }
  // A purchasable course gets this far only if possibleToBuy is false. The button has no onPress
  // and just tells the state.
  if (courseVM.purchasable || courseVM.isClosed) return <Button {...closed} />;
  return (
    <Button
      key="take"
      title={seats.labelFor(t('course:takeCourseButton', { label }))}
      loading={courseVM.isEnrolling}
      disabled={!seats.areOnOffer}
      onPress={startCourse}
    />
  );
}

/**
 * A completed course needs an available certificate, as the download is all that's left to do. One
 * that isn't completed gets its bar as soon as it is fully loaded, and loses it during a reload.
 */
export const hasActionBar = ({ completed, certificate, loading, isFullObject }: FullCourse) =>
  isFullObject && !loading && (!completed || Boolean(certificate?.available));

export function CourseActionBar(props: Props) {
  const { courseVM, products, navigation, startCourse, continueCourse, priceComponentRender } = props;
  const { t, global, colors } = useLook();
  const action = (
    <View style={styles.row}>
      <Action {...props} />
    </View>
  );
  const { courseSingleApi } = getExternalCodeSetup();
  // The hook receives the finished row along with the same callbacks, so buttons of its own can
  // start, continue or sell the course just as the built-in ones do.
  return (
    <View style={[styles.bar, { backgroundColor: colors.bodyFrontBg, borderTopColor: colors.borderColor }]}>
      {courseSingleApi.transformCourseActionButtons(
        action,
        courseVM,
        t,
        colors,
        global,
        products,
        navigation,
        startCourse,
        continueCourse,
        priceComponentRender,
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    paddingHorizontal: 20,
    paddingVertical: 12,
    boxShadow: '0 -2px 6px rgba(0, 0, 0, 0.06)',
    borderTopWidth: isAndroid ? StyleSheet.hairlineWidth : 0,
  },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 40 },
  button: { flex: 1, minHeight: 40, borderRadius: 10 },
  disabled: { opacity: 0.6 },
  icon: { marginEnd: 8 },
});
