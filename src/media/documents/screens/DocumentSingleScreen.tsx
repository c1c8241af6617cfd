import { getParam, whenInView, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DocumentView } from '../components/DocumentView';

/** For custom code; the app's own rows show a document in a sheet. */
export default function DocumentSingleScreen({ navigation, route }: ScreenInputs<'DocumentSingleScreen'>) {
  const currentUser = useAppSelector(({ user }) => user.userObject ?? undefined);
  return (
    <DocumentView
      cacheId={getParam('cacheId', route) ?? ''}
      currentUser={currentUser}
      handleClose={() => whenInView(navigation, navigation.goBack)}
    />
  );
}
