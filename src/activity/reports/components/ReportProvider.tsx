/*
 * Gives the app one function for opening a report and renders the form or a short notice in
 * answer. The function takes the kind of item first, then the item; an item already reported gets
 * the notice, anything else sets the form's parameters and shows it.
 */
import { lazy, Suspense, useCallback, useRef, useState, type ContextType, type ReactNode } from 'react';
import { builtKey, useTranslation } from '@/i18n';
import { PortalHost } from '@/ui/modals';
import { TimedNotice, type TimedNoticeHandle } from '@/ui/overlays/TimedNotice';
import { MEMBER, ReportContext, type ReportedItem, type ReportParams } from '../context';

/**
 * The form's code is loaded when the first report is opened, not at startup.
 */
const ReportModal = lazy(() => import('./ReportModal'));

const isReported = (itemType: string, item: ReportedItem) =>
  itemType === MEMBER ? item.isReportedUser || item.current_user_permissions?.user_reported : item.reported;

/** The app's one report form, which opens over screens, sheets and the media viewer alike. */
export function ReportProvider({ children }: { children: ReactNode }) {
  const { t } = useTranslation();
  // Kept apart from isVisible so that the form still has its title and item while it closes;
  // onClosed then clears them and unmounts it.
  const [reportParams, setReportParams] = useState<ReportParams>();
  const [isVisible, setVisible] = useState(false);
  const [noticeText, setNoticeText] = useState('');
  const notice = useRef<TimedNoticeHandle>(null);

  // Stable while the language function is, so hooks that memoize on it keep their result.
  const navigateToReport = useCallback<ContextType<typeof ReportContext>>(
    (itemType) => (id, item) => {
      if (isReported(itemType, item)) {
        setNoticeText(t('report:alreadyReported', { type: item.report_type || itemType }));
        notice.current?.present();
        return;
      }
      // For a participant with id 900 and user_id 3 this gives 3, the member's own id. Without a
      // user_id, or for other kinds of item, id is used.
      const itemId = (itemType === MEMBER && item.user_id) || id;
      setReportParams({ title: t(builtKey(`report:title_${itemType}`)), itemType, itemId });
      setVisible(true);
    },
    [t],
  );

  return (
    <ReportContext value={navigateToReport}>
      <PortalHost>
        {children}
        {reportParams && (
          <Suspense>
            <ReportModal
              reportModalVisible={isVisible}
              reportParams={reportParams}
              closeReportModal={() => setVisible(false)}
              onClosed={() => setReportParams(undefined)}
            />
          </Suspense>
        )}
      </PortalHost>
      <TimedNotice ref={notice} title={noticeText} duration={2000} />
    </ReportContext>
  );
}
