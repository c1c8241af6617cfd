/*
 * Builds the actions that change which members of a group are chosen to get a message.
 */
import type { GroupMember } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';

/** Selects the member, or unselects one who is selected. */
export const groupMessageSelectMember = (groupId: Id, user: GroupMember) =>
  makeAction(Types.GROUP_MESSAGE_TOGGLE_SELECTED_USER, { groupId, user });
/**
 * Replaces the whole choice by `users`, so anybody missing from them is no longer chosen.
 */
export const groupMessageSelectAllMembers = (groupId: Id, users: GroupMember[]) =>
  makeAction(Types.GROUP_MESSAGE_SELECT_ALL_USERS, { groupId, users });
/**
 * Touches this group alone; choices in others stay.
 */
export const groupMessageUnselectAllMembers = (groupId: Id) =>
  makeAction(Types.GROUP_MESSAGE_UNSELECT_ALL_USERS, { groupId });

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    typeof groupMessageSelectMember | typeof groupMessageSelectAllMembers | typeof groupMessageUnselectAllMembers
  > {}
}
