/*
 * Shows a group's documents in the shared frame for group subscreens. Props win over route params
 * for the group and the folder, and the group's cached record decides whether documents can be
 * created.
 */
import type { Id } from '@/lib/id';
import { getParam, useScreenProps, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { buildGroupSubscreenProps } from '@/ui/filters';
import { GroupDocumentsFilterContainer, type EmbeddingProps } from '../components/filterContainers';

type Props = ScreenInputs<'GroupDocuments'> & EmbeddingProps & { groupId?: Id };

export default function GroupDocuments(props: Props) {
  const groupId = props.groupId ?? getParam('groupId', props.route);
  // The lookup uses the id as text. A group that is not cached gives undefined, which becomes
  // false below.
  const canCreateDoc = useAppSelector(({ groupsCache }) => groupsCache.byId.get(String(groupId))?.create_document);
  return (
    <GroupDocumentsFilterContainer
      {...buildGroupSubscreenProps()({ ...props, screenProps: useScreenProps() })}
      ownerId={groupId}
      groupId={groupId}
      folderId={props.folderId ?? getParam('folderId', props.route)}
      canCreateDoc={Boolean(canCreateDoc)}
    />
  );
}
