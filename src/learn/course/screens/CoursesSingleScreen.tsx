/*
 * Shows one course and keeps it up to date. Custom code may first change the incoming props; the
 * container then picks the course from the store or the route, builds its view model and hands
 * both to the view, or shows a waiting or failed state while there is no course. Each reload goes
 * through the same function, on focus, after a long absence, when a full record is replaced by a
 * lesser one, and when the connection drops during a load or after a failed one.
 */
import { useIsFocused } from '@react-navigation/native';
import { use, useEffect, useEffectEvent, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual, useDispatch } from 'react-redux';
import type { Course } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { builtKey, NamespaceContext, useTranslation, type WithTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import type { ScreenInputs } from '@/navigation';
import { onAppStateChange } from '@/platform/appState';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { BackHeader } from '@/ui/header/BackHeader';
import { useFocusedSelector } from '@/ui/react/useFocusedSelector';
import { usePrevious } from '@/ui/react/usePrevious';
import { useWhen } from '@/ui/react/useWhen';
import { isMainNavigator } from '@/ui/tabBar';
import { withLoadingController } from '@/ui/widgets';
import { courseActions } from '../actions';
import { CourseSingleView } from '../components/CourseSingleView';
import { toFullViewModel } from '../fullViewModel';
import { getCourseById } from '../selectors';

type Props = ScreenInputs<'CoursesSingleScreen'> & { id?: Id };
type Incoming = Props & Pick<WithTranslation, 't'>;

/** In milliseconds. */
const LONG_AWAY = 600_000;

/** A record of an id and a progress alone is no course to show yet. */
const isWhole = (course: object | undefined) => Object.keys(course ?? {}).filter((key) => key !== 'id').length > 2;

/**
 * The wrapped component renders nothing, as this is used just for the waiting and error states.
 * The container shows the course itself.
 */
const Waiting = withLoadingController({ loadDataProp: 'loadById' })(() => null);

function CourseContainer({ navigation, route, id: givenId, t }: Incoming) {
  // The id from the route wins over one given as a prop.
  const id = route.params?.id ?? givenId;
  const handedOver = route.params?.course;
  const dispatch = useDispatch();
  const cached = useFocusedSelector((state) => getCourseById(state)(id));
  // The sets hold numbers, so an id that came as a string is converted. The selector builds a new
  // object at each run, and without shallowEqual each change in the store would render the screen
  // again.
  const { loading, loaded, isEnrolling, errorCode, enrollErrorMessage } = useAppSelector(
    ({ singleCourse: singleCourseState }) => ({
      loading: singleCourseState.loading.has(Number(id)),
      loaded: singleCourseState.loaded.has(Number(id)),
      isEnrolling: singleCourseState.isEnrolling.has(Number(id)),
      errorCode: singleCourseState.errorCode,
      enrollErrorMessage: singleCourseState.enrollErrorMessage,
    }),
    shallowEqual,
  );
  // The stored course goes before the one from the route. Either needs at least three keys besides
  // its id: { id, progression } has one and is passed over.
  const courseObject = useMemo(
    (): Course | undefined =>
      isWhole(cached) ? cached : isWhole(handedOver) ? { ...handedOver, id: Number(id) } : undefined,
    [cached, handedOver, id],
  );
  const courseVM = useMemo(
    () => courseObject && toFullViewModel(courseObject, { loading, isEnrolling, enrollErrorMessage }, navigation),
    [courseObject, loading, isEnrolling, enrollErrorMessage, navigation],
  );

  const updateCourse = () => void dispatch(courseActions.requestSingleCourse(courseObject ?? { id }));

  // On every visit, since the progress changes on the screens that lie above this one.
  const isFocused = useIsFocused();
  // An effect event reads the latest course without being a dependency. If the effect depended on
  // the course, each loaded record could start the next load.
  const onStart = useEffectEvent(updateCourse);
  useEffect(() => {
    if (isFocused) onStart();
  }, [isFocused, id]);

  // After a night, lessons have opened, and the learner may have gone on elsewhere.
  const onReturn = useEffectEvent(() => {
    // A screen that lies under another one skips this, since it loads anyway when it gets the
    // focus back.
    if (isFocused) updateCourse();
  });
  useEffect(() => {
    // Infinity stands for "not away": the difference is then -Infinity, which is never over the
    // limit. It is set again after each return, so one absence counts once.
    let leftAt = Infinity;
    return onAppStateChange((state) => {
      if (state === 'background') leftAt = Date.now();
      if (state !== 'active') return;
      if (Date.now() - leftAt > LONG_AWAY) onReturn();
      leftAt = Infinity;
    });
  }, []);

  // A list that was still loading brings the course again, without all that belongs to it.
  const isFull = courseVM?.isFullObject;
  const before = usePrevious({ isFocused, isFull });
  // The earlier render must have been focused too. On a fresh visit the effect above already loads
  // the course.
  useWhen(before?.isFocused && before.isFull && !isFull, updateCourse);

  // A load that the lost connection has cut short can be answered from the downloads.
  const online = useOnline();
  const onOffline = useEffectEvent(() => {
    // A course that has loaded well is left alone, and just a running or failed load is asked for
    // again.
    if (loading || errorCode) updateCourse();
  });
  const wasOnline = usePrevious(online);
  useEffect(() => {
    if (wasOnline && !online) onOffline();
  }, [wasOnline, online]);

  if (courseObject && courseVM) {
    // The key gives another course a fresh view, so that no state of the last one carries over.
    return (
      <CourseSingleView key={id} {...{ navigation, route, courseObject, courseVM, loaded, online, updateCourse }} />
    );
  }
  // Before the first request goes out, nothing is loading, loaded or failed. That counts as
  // loading too, so the screen does not start out blank.
  return (
    <View style={styles.screen}>
      <BackHeader navigation={navigation} title="" headerLeft={isMainNavigator(route) ? null : undefined} />
      <Waiting
        isLoading={loading || (!errorCode && !loaded)}
        error={errorCode && t(builtKey(errorCode))}
        loadById={updateCourse}
      />
    </View>
  );
}

/** One course. It is shown as soon as anything of it is known. */
export default function CoursesSingleScreen(props: Props) {
  const { t } = useTranslation();
  const incoming = { ...props, t };
  // The result is laid over the incoming props, so a filter may return just the fields that it
  // changes.
  const inputs = { ...incoming, ...getExternalCodeSetup().courseSingleApi.filterIncomingCourseProps(incoming) };
  const namespace = use(NamespaceContext);
  return (
    <NamespaceContext value={inputs.t === t ? namespace : inputs.t}>
      <CourseContainer {...inputs} />
    </NamespaceContext>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
