import { createContext } from 'react';
import type { Reportable } from '@/api/records';
import type { Id } from '@/lib/id';

export const MEMBER = 'member';

/** A member's `reported` tells of blocking, so members have marks of their own. */
export interface ReportedItem extends Reportable {
  /** Of a participant in a conversation, whose `id` is not the member's. */
  user_id?: Id;
  isReportedUser?: boolean;
  current_user_permissions?: { user_reported?: boolean };
}

export interface ReportParams {
  title: string;
  itemType: string;
  itemId: Id;
}

export const ReportContext = createContext<(itemType: string) => (id: Id, item: ReportedItem) => void>(() => () => {});
