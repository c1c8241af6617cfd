import type { ReactNode } from 'react';
import { ActionBottomSheet, ActionSheetHeader, type ActionButtonSpec } from '@/ui/actionSheet';
import type { ForumViewModel } from '@/store/viewModels';
import { ForumContent } from './ForumContent';

export interface ForumSheet {
  forum: ForumViewModel;
  actionButtons: ActionButtonSpec[];
  disabled?: boolean;
  accessibilityLabel?: string;
}

/** Opens the forum's sheet: what it is about, and what can be done with it. */
export const BottomSheetWrapper = ({ forum, ...sheet }: ForumSheet & { children: ReactNode }) => (
  <ActionBottomSheet
    {...sheet}
    object={forum}
    renderSheetHeader={(close) => <ActionSheetHeader title={forum.title} closeBottomSheet={close} />}
    renderInnerContent={() => <ForumContent html={forum.content} />}
  />
);
