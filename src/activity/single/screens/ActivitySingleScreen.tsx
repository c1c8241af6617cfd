import type { ScreenInputs } from '@/navigation';
import { ActivitySingleView } from '../components/ActivitySingleView';

export default function ActivitySingleScreen({ route: { params } }: ScreenInputs<'ActivitySingleScreen'>) {
  // A link may put another post into this route; what was typed is not for that one.
  return <ActivitySingleView key={params.id} id={params.id} activity={params.activity} autoFocus={params.autoFocus} />;
}
