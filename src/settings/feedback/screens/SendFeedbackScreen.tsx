/*
 * Opens the shared feedback form for general feedback.
 */
import type { ScreenInputs } from '@/navigation';
import { FeedbackForm } from '../FeedbackForm';

export default function SendFeedbackScreen(props: ScreenInputs) {
  return <FeedbackForm {...props} type="feedback" />;
}
