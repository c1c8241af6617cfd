/*
 * Turns a group record into its view model as the current user sees it, and keeps handing out the
 * same object between renders until the record, the translate function or the user's id changes.
 */
import { useMemo } from 'react';
import type { Group } from '@/api/records';
import { useTranslation } from '@/i18n';
import { getCurrentUserId } from '@/members/users/selectors';
import { useAppSelector } from '@/store/react/useAppSelector';
import { groupToViewModel, type GroupViewModel } from '@/store/viewModels';

/**
 * Callers whose record is certain to be there needn't check the result for undefined.
 */
export function useGroupViewModel(record: Group): GroupViewModel;
export function useGroupViewModel(record: Group | undefined): GroupViewModel | undefined;
export function useGroupViewModel(record: Group | undefined) {
  const { t } = useTranslation();
  const currentUserId = useAppSelector(getCurrentUserId);
  return useMemo(() => record && groupToViewModel(t, record, currentUserId), [t, record, currentUserId]);
}
