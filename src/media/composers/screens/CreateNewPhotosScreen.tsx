/*
 * Shows MediaComposer for photos, with the route's params passed on as its props.
 */
import type { ScreenInputs } from '@/navigation';
import { MediaComposer } from '../MediaComposer';

export default function CreateNewPhotosScreen({ navigation, route }: ScreenInputs<'CreateNewPhotosScreen'>) {
  return <MediaComposer {...route.params} navigation={navigation} type="photo" />;
}
