/*
 * Wraps its children in an action sheet for a forum, with the title as the sheet's header and the
 * full description as its body. The buttons and flags pass through untouched.
 */
import type { ReactNode } from 'react';
import { ActionBottomSheet, ActionSheetHeader, type ActionButtonSpec } from '@/ui/actionSheet';
import type { ForumViewModel } from '../viewModel';
import { ForumContent } from './ForumContent';

export interface ForumSheet {
  forum: ForumViewModel;
  actionButtons: ActionButtonSpec[];
  /**
   * The forum's header sets this while the device is offline.
   */
  disabled?: boolean;
  accessibilityLabel?: string;
}

/** Opens the forum's action sheet, with its description and its buttons. */
export const BottomSheetWrapper = ({ forum, ...sheet }: ForumSheet & { children: ReactNode }) => (
  <ActionBottomSheet
    {...sheet}
    object={forum}
    renderSheetHeader={(close) => <ActionSheetHeader title={forum.title} closeBottomSheet={close} />}
    renderInnerContent={() => <ForumContent html={forum.content} />}
  />
);
