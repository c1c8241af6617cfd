import { reportAction, type Report } from '@/activity/reporting';
import type { BlogComment } from '@/api/records';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { filterActions, oneOf, type ActionConfig } from '@/ui/actionSheet';

interface Inputs {
  item: BlogComment;
  onDelete: (id: number) => unknown;
  onReport: Report;
}

const deleteAction = (onDelete: Inputs['onDelete']): ActionConfig<BlogComment> => ({
  permissionField: 'can_delete',
  ...oneOf<BlogComment>([
    ({ id }) => id,
    {
      label: 'activities:delete',
      icon: { fontIconName: 'trash', weight: 400 },
      danger: true,
      confirmMessage: 'activities:deleteConfirm',
      doFunction: ({ id }) => {
        onDelete(id);
        return makeAction(ActionTypes.NOTHING);
      },
    },
  ]),
});

/** Of a comment on a step, an assignment or a post. */
export const courseCommentActionButton = ({ item, onDelete, onReport }: Inputs) =>
  filterActions<BlogComment>([reportAction(onReport, item.report_button_text), deleteAction(onDelete)], item);
