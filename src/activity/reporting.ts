import { createElement, use, useMemo, type ComponentType } from 'react';
import { builtKey } from '@/i18n';
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import type { Reportable } from '@/api/records';
import { oneOf, type ActionConfig } from '@/ui/actionSheet';
import { ReportContext, type ReportedItem } from './reports/context';

export type Report = (id: Id, item: ReportedItem) => unknown;

/** Stands among the actions of whatever may be reported; the site may have its own word for it. */
export const reportAction = (onReport: Report, label?: string): ActionConfig<Reportable & { id: Id }> =>
  oneOf([
    ({ can_report }) => can_report,
    {
      label: label ? builtKey(titleTrim(label)) : 'profile:filterReport',
      icon: { fontIconName: 'flag', weight: 400 },
      isNavigation: true,
      // The store calls the returned function.
      doFunction: (item) => () => onReport(item.id, item),
    },
  ]);

/** Given what kind of item it is, opens the report of one, unless this member has reported it already. */
export const useReport = (itemType: string): Report => {
  const navigateToReport = use(ReportContext);
  return useMemo(() => navigateToReport(itemType), [navigateToReport, itemType]);
};

/** Gives a screen `navigateToReport`, which is `useReport` for any kind of item. */
export const withReportModal = <Props extends { navigateToReport: (itemType: string) => Report }>(
  Screen: ComponentType<Props>,
) =>
  function WithReportModal(props: Omit<Props, 'navigateToReport'>) {
    return createElement(Screen, { ...props, navigateToReport: use(ReportContext) } as Props);
  };
