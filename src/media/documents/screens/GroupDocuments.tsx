import type { Id } from '@/lib/id';
import { getParam, useScreenProps, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { buildGroupSubscreenProps } from '@/ui/filters';
import { GroupDocumentsList } from '../components/DocumentList';
import { DocumentsTab, type EmbeddingProps } from '../components/DocumentsTab';

type Props = ScreenInputs<'GroupDocuments'> & EmbeddingProps & { groupId?: Id };

export default function GroupDocuments(props: Props) {
  const groupId = props.groupId ?? getParam('groupId', props.route);
  const canCreate = useAppSelector(({ groupsCache }) => groupsCache.byId.get(String(groupId))?.create_document);
  return (
    <DocumentsTab
      {...buildGroupSubscreenProps()({ ...props, screenProps: useScreenProps() })}
      List={GroupDocumentsList}
      isGroup
      ownerId={groupId}
      groupId={groupId}
      folderId={props.folderId ?? getParam('folderId', props.route)}
      canCreate={Boolean(canCreate)}
    />
  );
}
