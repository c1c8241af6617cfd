import { useNavigation } from '@react-navigation/native';
import { use, useCallback } from 'react';
import { builtKey, useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { navigateToReport } from '@/navigation';
import type { Reportable } from '@/api/records';
import { oneOf, type ActionConfig } from '@/ui/actionSheet';
import { ToastContext } from '@/ui/toasts';

export type Report = (id: Id, item: Reportable) => unknown;

/** Stands among the actions of whatever may be reported; the site may have its own word for it. */
export const reportAction = (onReport: Report, label?: string): ActionConfig<Reportable & { id: Id }> =>
  oneOf([
    ({ can_report }) => can_report,
    {
      label: label ? builtKey(label) : 'profile:filterReport',
      icon: { fontIconName: 'flag', weight: 400 },
      isNavigation: true,
      useDispatch: false,
      doFunction: (item) => onReport(item.id, item),
    },
  ]);

/** Given what kind of item it is, opens the report of one, unless this member has reported it already. */
export const useReport = (itemType: string): Report => {
  const navigation = useNavigation();
  const { t } = useTranslation();
  const { showToast } = use(ToastContext);
  return useCallback(
    (id, { reported, report_type }) =>
      reported
        ? showToast(t('report:alreadyReported', { type: report_type || itemType }))
        : navigateToReport(navigation, t, itemType)(id),
    [navigation, t, showToast, itemType],
  );
};
