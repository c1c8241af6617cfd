/*
 * Shows the shared reply form, set to split off the reply in the route's params.
 */
import type { ScreenInputs } from '@/navigation';
import { ReplyForm } from '../components/ReplyForm';

export default function SplitReplyScreen({ navigation, route }: ScreenInputs<'SplitReplyScreen'>) {
  return <ReplyForm operation="split" navigation={navigation} params={route.params} />;
}
