import type { ReactNode } from 'react';
import { ActionBottomSheet, ActionSheetHeader, type ActionButtonSpec } from '@/activity';
import type { Translate } from '@/i18n';
import type { ForumViewModel } from '@/store/viewModels';
import type { GlobalStyles, ThemeColors } from '@/ui/theme';
import { ForumContent } from './ForumContent';

export interface BottomSheetWrapperProps {
  forum: ForumViewModel;
  actionButtons: ActionButtonSpec[];
  t: Translate;
  colors: ThemeColors;
  global: GlobalStyles;
  disabled?: boolean;
  accessibilityLabel?: string;
  children: ReactNode;
}

/** Opens the forum's sheet: what it is about, and what can be done with it. */
export const BottomSheetWrapper = ({ forum, ...sheet }: BottomSheetWrapperProps) => (
  <ActionBottomSheet
    {...sheet}
    object={forum}
    renderSheetHeader={(close) => <ActionSheetHeader title={forum.title} closeBottomSheet={close} />}
    renderInnerContent={() => <ForumContent html={forum.content} />}
  />
);
