import type { Id } from '@/lib/id';
import { getParam, useScreenProps, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { buildProfileSubscreenProps } from '@/ui/filters';
import { ProfileDocumentsList } from '../components/DocumentList';
import { DocumentsTab, type EmbeddingProps } from '../components/DocumentsTab';
import { getCanCreateDocument } from '../selectors';

type Props = ScreenInputs<'ProfileDocuments'> & EmbeddingProps & { profileUser?: { id: Id } };

export default function ProfileDocuments(props: Props) {
  const ownId = useAppSelector(({ user }) => user.userObject?.id);
  const canCreate = useAppSelector(getCanCreateDocument);
  const frame = buildProfileSubscreenProps()({ ...props, screenProps: useScreenProps() });
  const ownerId = (getParam('user', props.route) ?? props.profileUser)?.id ?? ownId;
  return (
    <DocumentsTab
      {...frame}
      List={ProfileDocumentsList}
      screenTitle={props.screenTitle ?? getParam('screenTitle', props.route)}
      ownerId={ownerId}
      folderId={getParam('folderId', props.route)}
      canCreate={canCreate && String(ownerId) === String(ownId)}
    />
  );
}
