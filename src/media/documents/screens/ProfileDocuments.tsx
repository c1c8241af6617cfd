/*
 * Shows a member's documents in the shared frame for profile subscreens. It settles whose profile
 * this is, passes that owner on to the filtered list, and offers creating only on the person's own
 * profile.
 */
import type { Id } from '@/lib/id';
import { getParam, useScreenProps, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { buildProfileSubscreenProps } from '@/ui/filters';
import { ProfileDocumentsFilterContainer, type EmbeddingProps } from '../components/filterContainers';
import { getCanCreateDocument } from '../selectors';

type Props = ScreenInputs<'ProfileDocuments'> & EmbeddingProps & { profileUser?: { id: Id } };

export default function ProfileDocuments(props: Props) {
  const ownId = useAppSelector(({ user }) => user.userObject?.id);
  const canCreateDoc = useAppSelector(getCanCreateDocument);
  const frame = buildProfileSubscreenProps()({ ...props, screenProps: useScreenProps() });
  // The route's user comes first, then the embedding prop, then the signed-in person. The check
  // below compares the ids as text, so 7 and "7" are the same owner.
  const ownerId = (getParam('user', props.route) ?? props.profileUser)?.id ?? ownId;
  return (
    <ProfileDocumentsFilterContainer
      {...frame}
      screenTitle={props.screenTitle ?? getParam('screenTitle', props.route)}
      ownerId={ownerId}
      folderId={getParam('folderId', props.route)}
      canCreateDoc={canCreateDoc && String(ownerId) === String(ownId)}
    />
  );
}
