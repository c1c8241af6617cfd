import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, TextInput, View } from 'react-native';
import type { TextKey } from '@/i18n';
import { titleTrim } from '@/lib/text';
import { alert } from '@/platform/alert';
import { ActionTypes } from '@/store/actionTypes';
import { useAppSelector } from '@/store/react/useAppSelector';
import { PortalScrollableModal, type ScrollableModalProps } from '@/ui/modals';
import { GUTTER, textRTLStyleFix } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { AlbumViewModel } from '../../records/viewModels';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { albumActions } from '../actions';
import type { Sheet } from './sheets';

const TOUCH_MARGIN = { top: 10, bottom: 20, left: 20, right: 20 };

function TextButton({ label, onPress }: { label: TextKey; onPress: () => void }) {
  const { t, global, colors } = useLook();
  return (
    <Pressable role="button" hitSlop={TOUCH_MARGIN} onPress={onPress}>
      <Text style={[global.headerTextButton, { color: colors.linkColor }]}>{t(label)}</Text>
    </Pressable>
  );
}

interface FormProps {
  initialTitle: string;
  isSaving: boolean;
  onSave: (title: string) => void;
  onCancel: () => void;
}

/** Holds the text itself: state from outside the portal would reach the field a render late. */
function NameForm({ initialTitle, isSaving, onSave, onCancel }: FormProps) {
  const { t, global, colors } = useLook();
  const [title, setTitle] = useState(initialTitle);
  return (
    <>
      <View style={[global.headerBorder, styles.header]}>
        <TextButton label="common:cancel" onPress={onCancel} />
        <Text role="heading" numberOfLines={1} style={[global.filterTitle, styles.title]}>
          {t('album:editTitle')}
        </Text>
        {isSaving ? (
          <ActivityIndicator color={colors.linkColor} />
        ) : (
          <TextButton label="common:save" onPress={() => onSave(title)} />
        )}
      </View>
      <TextInput
        autoFocus
        value={title}
        onChangeText={setTitle}
        onSubmitEditing={() => isSaving || onSave(title)}
        returnKeyType="done"
        placeholder={t('album:editTitlePlaceholder')}
        placeholderTextColor={colors.placeholderColor}
        style={[global.text, styles.input, textRTLStyleFix()]}
      />
    </>
  );
}

interface Props extends Pick<ScrollableModalProps, 'onOpen' | 'onClose' | 'onClosed'> {
  sheet: Sheet;
  album: AlbumViewModel;
}

export function EditAlbumNameSheet({ sheet: { modalRef, closeModal }, album, ...events }: Props) {
  const { t } = useLook();
  const { error } = useAppSelector(({ albums }) => albums.editAlbum);
  const current = titleTrim(album.title);
  /** A name that the site did not take is still there for the next try. */
  const [sent, setSent] = useState<string>();

  const request = useFormRequest([ActionTypes.ALBUM_EDIT_SUCCESS], [ActionTypes.ALBUM_EDIT_FAILURE], closeModal, {
    errorTitle: t('common:errorAlertTitle'),
    onRefusal: closeModal,
  });

  const save = (title: string) => {
    if (title === current) return closeModal();
    if (!title.trim()) return alert(t('common:errorAlertTitle'), t('album:cantBeEmpty'));
    setSent(title);
    request.send(albumActions.editAlbum(album.id, title));
  };
  return (
    <PortalScrollableModal
      ref={modalRef}
      adjustToContentHeight={false}
      scrollViewProps={{ keyboardShouldPersistTaps: 'handled' }}
      {...events}
    >
      <NameForm
        initialTitle={error && sent ? sent : current}
        isSaving={request.isSending}
        onSave={save}
        onCancel={closeModal}
      />
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 60, paddingHorizontal: GUTTER, flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, textAlign: 'center' },
  input: { padding: GUTTER, fontSize: 20 },
});
