/*
 * Builds the menu entries for one assignment: a delete entry that asks for confirmation, offered
 * while deleting is permitted and the assignment is not approved.
 */
import type { AssignmentRecord } from '@/api/records';
import { filterActions, oneOf } from '@/ui/actionSheet';
import { assignmentActions } from './actions';

export const isApproved = ({ assignment_status }: AssignmentRecord) => assignment_status?.status === 'approved';

export const deleteAssignmentAction = (canDelete?: boolean) =>
  oneOf<AssignmentRecord>([
    (assignment) => canDelete && !isApproved(assignment),
    {
      label: 'activities:delete',
      icon: { fontIconName: 'trash', weight: 400 },
      danger: true,
      confirmMessage: 'activities:deleteConfirm',
      // An assignment without a lesson is deleted under its topic, and under 0 if it has neither.
      doFunction: ({ id, lesson, topic }) => assignmentActions.deleteAssignment(id, lesson || topic || 0),
    },
  ]);

export const assignmentActionButtons = ({
  assignment,
  can_delete,
}: {
  assignment: AssignmentRecord;
  can_delete?: boolean;
}) => filterActions([deleteAssignmentAction(can_delete)], assignment);
