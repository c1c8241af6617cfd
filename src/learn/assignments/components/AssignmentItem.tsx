/*
 * Draws one assignment as a box with two rows: icon, title and menu above, status, comments and
 * download below. The parts are passed through `HookComponent` with the hooks found under
 * `hookApi`, so external code can replace them one by one; the menu button is fixed. The download
 * state comes from `usePreviewDocument` and swaps the download button for a progress ring.
 * Comments are left to the caller through `openCommentsModal`, while deleting goes through the
 * menu's action.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import type { AssignmentRecord, AssignmentUploadSettings } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { getIcon } from '@/media/documents/helpers';
import { alert } from '@/platform/alert';
import { titleOf } from '@/store/viewModels/shared';
import { MoreActionsButton } from '@/ui/actionSheet';
import { BubbleIcon } from '@/ui/labels/BubbleIcon';
import { documentFilename } from '@/ui/sharing/fileTypes';
import type { ThemeColors } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { usePreviewDocument } from '../../usePreviewDocument';
import { assignmentActionButtons } from '../actionButtons';
import {
  AssignmentCommentButton,
  AssignmentDownloadButton,
  AssignmentDownloadProgress,
  AssignmentIcon,
  AssignmentTitle,
} from './itemParts';

export interface AssignmentItemProps {
  assignment: AssignmentRecord;
  settings?: AssignmentUploadSettings;
  openCommentsModal: (assignment: AssignmentRecord) => void;
  /**
   * Names the set of hooks that is looked up for this screen; the list's header uses the same key.
   */
  hookApi: 'lessonSingleScreenApi' | 'learnTopicSingleScreenApi';
  /**
   * 'small' when left out. Other strings get the larger measures in the default buttons.
   */
  buttonSize?: string;
  lightMode?: boolean;
  buttonContainerStyle?: StyleProp<ViewStyle>;
}

/**
 * A missing status becomes '', which is no key of the map, so it gets the same colour as an
 * unknown one. For example, 'approved' gives `coursesLabelCompleted`, but 'rejected' falls through
 * to `coursesLabelNotEnrolled`.
 */
const statusColor = (status: string | undefined, colors: ThemeColors) =>
  ({ approved: colors.coursesLabelCompleted, waiting_review: colors.coursesLabelProgress })[status ?? ''] ??
  colors.coursesLabelNotEnrolled;

export function AssignmentItem({ assignment, settings, hookApi, lightMode, ...props }: AssignmentItemProps) {
  const { t, global, colors } = useLook();
  const { preview, downloading, progress } = usePreviewDocument(1000);
  const hooks = getExternalCodeSetup()[hookApi];
  // The default stands in for an undefined link only, not for null.
  const { file_link = '', assignment_status: status } = assignment;
  // The icon is picked by what follows the title's last dot: 'plan.pdf' gives 'pdf'. Without a dot
  // `lastIndexOf` returns -1, the slice starts at 0 and the whole title is passed on.
  const title = titleOf(assignment.title);
  const tintColor = lightMode ? '#ffffff' : colors.textIconColor;
  // Shared by the comment and download buttons so that they match in size and colour. It is spread
  // before `pressHandler` and `count`, which differ.
  const button = {
    tintColor,
    global,
    lightMode,
    size: props.buttonSize ?? 'small',
    containerStyle: props.buttonContainerStyle,
  };

  // The preview needs a file name as well as the link. If none can be taken from the link, an
  // alert is shown and no download starts.
  const download = () => {
    const name = documentFilename(file_link);
    if (name) preview(file_link, name);
    else alert(t('course:materialRequiresConnection'));
  };

  return (
    <View style={[global.courseRoundBox, styles.box, { borderColor: colors.borderColor }]}>
      <View style={[styles.row, styles.name]}>
        <HookComponent
          Default={AssignmentIcon}
          Custom={hooks.AssignmentItemIcon}
          icon={getIcon(title.slice(title.lastIndexOf('.') + 1))}
          styles={styles.icon}
        />
        <HookComponent
          Default={AssignmentTitle}
          Custom={hooks.AssignmentItemTitle}
          title={title}
          style={[global.assignmentTitle, styles.fill]}
        />
        <MoreActionsButton
          object={assignment}
          actionButtons={assignmentActionButtons({ assignment, can_delete: settings?.grading_type?.can_delete })}
          headerProps={{ id: assignment.id, title: t('assignment:deleteAssignment') }}
          color={tintColor}
          touchableStyle={styles.more}
        />
      </View>
      <View style={styles.row}>
        <HookComponent
          Default={BubbleIcon}
          Custom={hooks.AssignmentItemStatus}
          global={global}
          text={status?.label}
          containerStyle={[styles.status, { backgroundColor: statusColor(status?.status, colors) }]}
          textStyle={global.courseStatusTagText}
        />
        <View style={styles.fill} />
        {Boolean(assignment.can_comment) && (
          <HookComponent
            Default={AssignmentCommentButton}
            Custom={hooks.AssignmentItemComment}
            {...button}
            count={assignment.comments_count}
            pressHandler={() => props.openCommentsModal(assignment)}
          />
        )}
        {downloading ? (
          <HookComponent
            Default={AssignmentDownloadProgress}
            Custom={hooks.AssignmentItemDownloadProgress}
            progress={progress}
            tintColor={colors.highlightColor}
            unfilledColor={lightMode ? 'rgba(0, 0, 0, 0.24)' : 'rgba(255, 255, 255, 0.24)'}
          />
        ) : (
          <HookComponent
            Default={AssignmentDownloadButton}
            Custom={hooks.AssignmentItemDownload}
            {...button}
            pressHandler={download}
          />
        )}
      </View>
    </View>
  );
}

/**
 * `more` gives the menu a touch area of 44 by 44, but its margin of -9 on each side leaves it only
 * 26 in the row (44 - 18). The quarter turn changes the direction of its dots, not the space it
 * takes.
 */
const styles = StyleSheet.create({
  box: { padding: 14, gap: 10, borderWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'center' },
  name: { gap: 8 },
  fill: { flex: 1 },
  icon: { width: 20, height: 20 },
  status: { marginLeft: 0, paddingHorizontal: 10 },
  more: {
    width: 44,
    height: 44,
    margin: -9,
    alignItems: 'center',
    justifyContent: 'center',
    transform: [{ rotate: '90deg' }],
  },
});
