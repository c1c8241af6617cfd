/*
 * Opens the shared feedback form for reporting a bug.
 */
import type { ScreenInputs } from '@/navigation';
import { FeedbackForm } from '../FeedbackForm';

export default function ReportBugScreen(props: ScreenInputs) {
  return <FeedbackForm {...props} type="bug" />;
}
