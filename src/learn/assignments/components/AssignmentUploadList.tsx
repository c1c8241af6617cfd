/*
 * Shows a step's assignments under a heading, followed by either the running upload or the button
 * that starts one. The list is read from the store, and while the store has none for this step the
 * component draws nothing and asks for it on focus or on coming back online. A picked file becomes
 * an upload request whose callback dispatches the percentage, which `UploadBox` then reads back
 * from the store.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { AppButton } from '@/ui/buttons/AppButton';
import { usePrevious } from '@/ui/react/usePrevious';
import { useWhen } from '@/ui/react/useWhen';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { useOnFocus } from '../../step/lifecycle';
import { isApproved } from '../actionButtons';
import { assignmentActions as actions, type PickedFile } from '../actions';
import { limitTexts, pickFile } from '../pickFile';
import { assignmentUploadState, getAssignments, getAssignmentsListState } from '../selectors';
import { AssignmentItem, type AssignmentItemProps } from './AssignmentItem';
import { UploadBox } from './UploadBox';

/**
 * Stands in when external code gives no header. With no assignments the "approved out of total"
 * text is left out.
 */
function DefaultAssignmentsHeader({
  totalAssignments: total,
  approved,
}: Record<'totalAssignments' | 'approved', number>) {
  const { t, global } = useLook();
  return (
    <View style={styles.header}>
      <Text role="heading" style={global.assignmentHeading}>
        {t('assignment:heading')}
      </Text>
      {total > 0 && (
        <Text style={global.assignmentDesc}>{t('assignment:approvedOutOfTotal', { approved, total })}</Text>
      )}
    </View>
  );
}

interface Props extends Omit<AssignmentItemProps, 'assignment'> {
  courseId: Id;
  lesson_topic_id: Id;
}

/** What the learner has handed in for a lesson or topic, and the button that hands in more. */
export function AssignmentUploadList({ courseId, lesson_topic_id, ...item }: Props) {
  const { settings = {}, hookApi } = item;
  const dispatch = useDispatch();
  const { t, global } = useLook();
  // Null and an empty list differ here: null hides the section and leads to a request, while an
  // empty list still shows the heading and perhaps the upload button.
  const assignments = useAppSelector((state) => getAssignments(state, lesson_topic_id));
  // The rows are hidden while a list is loading, though the heading keeps counting the assignments
  // already in the store.
  const isIdle = useAppSelector((state) => getAssignmentsListState(state).loadingState === 'idle');
  const isUploading = useAppSelector((state) => assignmentUploadState(state).loading);

  const [isPicking, setPicking] = useState(false);

  const ask = () => void dispatch(actions.assignmentRequested(courseId, lesson_topic_id, true));
  // A ref, because changing it needs no new render. The first focus asks even when a list is
  // there, to refresh it; later ones ask only if it has gone.
  const hasAsked = useRef(false);
  useOnFocus(() => {
    // Another step may have taken the list meanwhile.
    if (!hasAsked.current || !assignments) ask();
    hasAsked.current = true;
  });
  const online = useOnline();
  // Compared with false so that an undefined value, with no earlier render to look back on, does
  // not count as having been offline.
  const wasOffline = usePrevious(online) === false;
  useWhen(wasOffline && online && !assignments, ask);
  // Must stay below the hooks, which React needs to run in the same order on each render.
  if (!assignments) return null;

  const handleDocSelection = (file: PickedFile) =>
    dispatch(
      actions.assignmentUploadRequested(file, lesson_topic_id, (percent) =>
        dispatch(actions.assignmentUploadProgress(percent)),
      ),
    );
  const { upload_limit_count = 0, auto_approve } = settings.grading_type ?? {};
  // A limit of 3 allows another file at 2 assignments but not at 3. With `auto_approve` the first
  // file is allowed even at a limit of 0. Without settings the limit is 0 and the button stays
  // away.
  const mayUpload = Number(upload_limit_count) > assignments.length || (Boolean(auto_approve) && !assignments.length);
  const limits = limitTexts(t, settings);

  return (
    <View style={styles.section}>
      <HookComponent
        Default={DefaultAssignmentsHeader}
        Custom={getExternalCodeSetup()[hookApi].AssignmentsHeader}
        {...{ global, t }}
        totalAssignments={assignments.length}
        approved={assignments.filter(isApproved).length}
      />
      {isIdle &&
        assignments.map((assignment) => <AssignmentItem key={assignment.id} {...item} assignment={assignment} />)}
      {isUploading && <UploadBox />}
      {!isUploading && mayUpload && (
        <>
          <AppButton
            label={t('assignment:uploadAssignments')}
            debounce={500}
            // The phone may still be preparing what was picked.
            disabled={isPicking}
            onPress={() => {
              // Set before the picker opens, and undone in `finally`, so the button also comes
              // back when picking fails or yields no file.
              setPicking(true);
              void pickFile({ t, settings, handleDocSelection }).finally(() => setPicking(false));
            }}
          />
          <Text style={[global.assignmentDesc, styles.limits]}>{`${limits.size}. ${limits.types}`}</Text>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingTop: 20, paddingHorizontal: GUTTER, gap: 12 },
  header: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between' },
  limits: { textAlign: 'center' },
});
