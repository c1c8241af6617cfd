/*
 * Shows the shared reply form, set to move the reply in the route's params.
 */
import type { ScreenInputs } from '@/navigation';
import { ReplyForm } from '../components/ReplyForm';

export default function MoveReplyScreen({ navigation, route }: ScreenInputs<'MoveReplyScreen'>) {
  return <ReplyForm operation="move" navigation={navigation} params={route.params} />;
}
