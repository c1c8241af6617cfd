import type { MemberRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import type { ActivityPageType } from '../constants';
import type { SubmitPost } from '../draft';
import type { ActivityViewModel } from '../viewModel';

/** What the post editor is opened with. */
export interface CreatePostParams {
  /** Sends what was written. The editor closes when that has succeeded. */
  submit?: SubmitPost;
  groupId?: Id;
  /** The member on whose profile the post is written. */
  profileUser?: Pick<MemberRecord, 'id' | 'mention_name' | 'profile_name'> | null;
  parent?: ActivityPageType;
  isComment?: boolean;
  isEditComment?: boolean;
  editingActivity?: ActivityViewModel;
  commentAttachmentPermissions?: ActivityViewModel['commentAttachmentPermissions'];
}
