/*
 * Builds the report and delete entries of a comment's menu. Both exported functions share
 * buttonsOf and differ in what a deletion does: for a blog comment it yields the delete action,
 * for a course comment it calls the caller's onDelete.
 */
import { reportAction, type Report } from '@/activity/reporting';
import type { BlogComment } from '@/api/records';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { filterActions, oneOf, type ActionConfig } from '@/ui/actionSheet';
import { deleteBlogComment } from './actions';

interface Inputs {
  item: BlogComment;
  onDelete: (id: number) => unknown;
  onReport: Report;
}

const deleteAction = (toAction: (id: number) => Action): ActionConfig<BlogComment> => ({
  permissionField: 'can_delete',
  ...oneOf<BlogComment>([
    ({ id }) => id,
    {
      label: 'activities:delete',
      icon: { fontIconName: 'trash', weight: 400 },
      danger: true,
      confirmMessage: 'activities:deleteConfirm',
      doFunction: ({ id }) => toAction(id),
    },
  ]),
});

const buttonsOf = (comment: BlogComment, onReport: Report, toAction: (id: number) => Action) =>
  filterActions<BlogComment>([reportAction(onReport, comment.report_button_text), deleteAction(toAction)], comment);

/** Of a comment on a step or an assignment. */
export const courseCommentActionButton = ({ item, onDelete, onReport }: Inputs) =>
  buttonsOf(item, onReport, (id) => {
    // The work is done by the callback here. The menu entry still has to return an action, hence
    // the one that stands for nothing.
    onDelete(id);
    return makeAction(ActionTypes.NOTHING);
  });

/**
 * Needs no onDelete, since deleteBlogComment makes the action that the entry returns.
 */
export const blogCommentActionButton = ({ blogComment, onReport }: { blogComment: BlogComment; onReport: Report }) =>
  buttonsOf(blogComment, onReport, deleteBlogComment);
