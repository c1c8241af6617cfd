import type { ThreadMessage } from '@/api/records';
import { t } from '@/i18n';
import { getLocalizedDateFormatter, readDate, type CalendarFormats } from '@/lib/dates';
import { siteNow } from '@/lib/siteClock';
import { withinYear } from '../viewModels';

const formats: CalendarFormats = {
  sameDay: () => t('messages:moment_today'),
  lastDay: () => t('messages:moment_lastDay'),
  lastWeek: 'dddd',
  sameElse: withinYear('dddd, MMM DD'),
};

const sentAt = ({ date_sent, date }: ThreadMessage) => date_sent ?? date ?? siteNow();

/** The day by the phone's clock, as the times beside the messages are. */
const dayOf = (message: ThreadMessage) => readDate(sentAt(message)).setHours(0, 0, 0, 0);

/** What stands above the first message of a day. Above the oldest one that is loaded, only if none is older. */
export function dayLabelOf(
  message: ThreadMessage,
  older: ThreadMessage | undefined,
  isAllLoaded: boolean,
  language?: string,
) {
  const beginsDay = older ? dayOf(message) > dayOf(older) : isAllLoaded;
  return beginsDay
    ? getLocalizedDateFormatter(language)(sentAt(message), 'calendar', new Date(siteNow()), formats)
    : '';
}
