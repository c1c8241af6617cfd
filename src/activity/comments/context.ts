import { createContext, use, type ComponentRef } from 'react';
import type { View } from 'react-native';
import type { Id } from '@/lib/id';
import type { LinkHandlers } from '../item/links';
import type { ActivityViewModel } from '../viewModel';

export interface ReplyTarget {
  item: ActivityViewModel;
  /** What the page scrolls to. */
  view: ComponentRef<typeof View> | null;
}

/** What the screen tells every comment of its tree. */
export interface CommentTree extends LinkHandlers {
  /** The ids of the buttons to show; empty for all that are permitted. */
  actionsList?: string[];
  commentDisabled: boolean;
  replyingItemId?: Id;
  setReplyTo: (target: ReplyTarget) => void;
  /** Another screen is about to open, which a modal must not cover. */
  onCommentExitCommentPress?: () => void;
}

export const CommentTreeContext = createContext<CommentTree | null>(null);

export function useCommentTree(): CommentTree {
  const tree = use(CommentTreeContext);
  if (!tree) throw new Error('A comment stands outside of its tree.');
  return tree;
}
