/*
 * Shows MediaComposer for videos, with the route's params passed on as its props.
 */
import type { ScreenInputs } from '@/navigation';
import { MediaComposer } from '../MediaComposer';

export default function CreateNewVideosScreen({ navigation, route }: ScreenInputs<'CreateNewVideosScreen'>) {
  return <MediaComposer {...route.params} navigation={navigation} type="video" />;
}
