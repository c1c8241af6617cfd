/*
 * Draws the top of an album's screen in two states. While photos are being selected, it is a
 * single bar with cancel, the size of the selection and a delete button. Otherwise it is a bar
 * with the way back and the buttons to select and add, above a row with the album's title, facts
 * and options button. It keeps no state: the grid passes in its editing state, and the screen
 * passes in the album, the right to upload and the handlers.
 */
import { StyleSheet, Text, View } from 'react-native';
import { titleTrim } from '@/lib/text';
import type { Navigation } from '@/navigation';
import { integer } from '@/store/viewModels/shared';
import { backButton } from '@/ui/buttons/backButton';
import { headerLinkColor } from '@/ui/header/headerLinkColor';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { IconButton } from '@/ui/icons';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { GridBar, PhotosGridHeaderRight, selectionTitle } from '../../grid/headers';
import type { GridHeaderState } from '../../grid/PhotosGrid';
import type { AlbumViewModel } from '../../records/viewModels';

/**
 * Extends what the grid hands to its header, so `editing`, `photoCount`, `data` and the edit
 * handlers come from there.
 */
interface Props extends GridHeaderState {
  navigation: Navigation;
  album: AlbumViewModel;
  canUploadMedia: boolean;
  onCreatePress: () => void;
  onOptionsPress: () => void;
}

function AlbumRow({ album, onOptionsPress }: Pick<Props, 'album' | 'onOptionsPress'>) {
  const { t, global, colors } = useLook();
  // The count is turned into a number first, as it is compared with 0 and also picks the plural
  // form.
  const photos = integer(album.photoCount);
  // A count of 0 leaves `false` in the list, which the filter drops before joining. With no photos
  // and 2 videos, the line shows the date and the video count with one dot between them.
  const facts = [
    album.dateCreated,
    photos > 0 && t('photos:photoCount', { count: photos }),
    album.videosCount > 0 && t('videos:videoCount', { count: album.videosCount }),
  ];
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text role="heading" numberOfLines={2} style={global.screenTitle}>
          {titleTrim(album.title)}
        </Text>
        <Text style={global.itemMeta}>{facts.filter(Boolean).join(' • ')}</Text>
      </View>
      <IconButton
        aria-label={t('photos:editAlbum')}
        icon={{ fontIconName: 'ellipsis-h', weight: 300 }}
        size={22}
        hitSlop={10}
        tintColor={colors.textIconColor}
        pressHandler={onOptionsPress}
      />
    </View>
  );
}

export function AlbumHeader(props: Props) {
  const { navigation, editing, photoCount, canUploadMedia, toggleEditMode } = props;
  const { t, global, colors } = useLook();
  // In this state `photoCount` is the number of selected photos: it makes the title, and at 0 the
  // delete button is hidden. The album's row is left out too.
  if (editing) {
    return (
      <GridBar
        hasBorder
        left={
          <HeaderTextButton
            isFirst
            label={t('photos:selectCancel')}
            onPress={toggleEditMode}
            textStyle={{ color: headerLinkColor(colors) }}
          />
        }
        title={selectionTitle(t, photoCount, 'photos:photoCount')}
        right={<PhotosGridHeaderRight showDeleteButton={photoCount > 0} onDeletePress={props.onDeletePress} />}
      />
    );
  }
  // Shared settings of the back button. In the bar below, adding needs the right to upload, and
  // selecting also needs at least one loaded item.
  const back = { navigation, textStyle: global.headerText, headerColor: colors.headerIconColor };
  return (
    <>
      <GridBar
        hasBorder
        left={backButton({ ...back, text: t('album:listTitle') })}
        right={
          <PhotosGridHeaderRight
            showSelectButton={canUploadMedia && props.data.length > 0}
            showCreationButton={canUploadMedia}
            toggleEditMode={toggleEditMode}
            onCreatePress={props.onCreatePress}
          />
        }
      />
      <AlbumRow album={props.album} onOptionsPress={props.onOptionsPress} />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: GUTTER },
  texts: { flex: 1, gap: 4 },
});
