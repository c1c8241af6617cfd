import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { titleTrim } from '@/lib/text';
import type { Navigation, ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { MoreActionsButton } from '@/ui/actionSheet';
import { backButton } from '@/ui/buttons/backButton';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { EmptyListView } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import { folderActionButtons } from '../actionButtons';
import { GroupDocumentsList, noDocuments, ProfileDocumentsList } from '../components/DocumentList';
import { useDocumentMenu } from '../components/useDocumentMenu';
import { useDocument } from '../useDocument';
import type { DocumentViewModel } from '../viewModel';

type Inputs = ScreenInputs<'NestedDocuments'>;

/** Stands in for a folder that was deleted, until its screen has closed. */
const MissingFolderView = ({ navigation }: { navigation: Navigation }) => {
  const { t, colors } = useLook();
  const isFocused = useIsFocused();
  // Going back waits until this screen has the focus. The effect runs again when the focus
  // changes, so a screen covered by another leaves once it is in front again.
  useEffect(() => {
    if (isFocused) navigation.goBack();
  }, [isFocused, navigation]);
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyBg }]}>
      <FakeHeader
        headerBgColor={colors.headerBg}
        headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })}
      />
      <EmptyListView emptyText={{ title: t(noDocuments.title), icon: noDocuments.icon }} />
    </View>
  );
};

const Folder = ({ folder, navigation, route }: Inputs & { folder: DocumentViewModel }) => {
  // Route params win, and the folder's own group and owner fill the gaps, so a route with only a
  // folderId is enough. Defaults replace undefined but not null.
  const { groupId = folder.groupId, profileUserId = folder.userId, isGroup, screenSubtitle } = route.params ?? {};
  const { colors } = useLook();
  const ownId = useAppSelector(({ user }) => user.userObject?.id);
  const { inputs, modals } = useDocumentMenu(folder, isGroup);

  const title = titleTrim(folder.title);
  // This follows the folder's own group and not the route's: in a group its create_document
  // decides, elsewhere the folder must belong to the signed-in person.
  const canUpload = Boolean(folder.groupId ? folder.group?.create_document : folder.userId === ownId);
  const headerRight = (
    <MoreActionsButton
      object={folder}
      actionButtons={folderActionButtons({ ...inputs, folderId: folder.id, groupId, canUpload })}
      headerProps={{ id: folder.id, title }}
      color={colors.headerIconColor}
      iconSize={26}
    />
  );
  // Without a positive number there is no group: undefined gives NaN and null gives 0, and both
  // lead to the profile list.
  const isInGroup = Number(groupId) > 0;
  const List = isInGroup ? GroupDocumentsList : ProfileDocumentsList;
  return (
    <>
      <List
        isProfileList
        isGroup={isGroup}
        ownerId={isInGroup ? groupId : profileUserId}
        folderId={folder.id}
        screenTitle={title}
        screenSubtitle={screenSubtitle}
        headerProps={{
          headerRight,
          getHeaderLeft: () => backButton({ navigation, headerColor: colors.headerIconColor }),
        }}
      />
      {modals}
    </>
  );
};

/** What one folder holds. */
export default function NestedDocuments(props: Inputs) {
  // The f marks a folder, as in cacheKeyOf: folder 42 is looked up as f42, and a route without an
  // id as f0.
  const folder = useDocument(`f${props.route.params?.folderId ?? 0}`);
  return folder ? <Folder {...props} folder={folder} /> : <MissingFolderView navigation={props.navigation} />;
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
