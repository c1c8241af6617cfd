/*
 * Holds the state behind a document's menu and returns it in two halves. The inputs carry
 * functions that open a modal or show the notice; the modals are the elements that react to them.
 * A caller has to render the modals as well, or the openers change state with nothing to see.
 */
import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';
import { useTranslation } from '@/i18n';
import { useSession } from '@/ui/images';
import { TimedNotice, type TimedNoticeHandle } from '@/ui/overlays/TimedNotice';
import { MoveDocumentModal } from '../../move/MoveDocumentModal';
import { documentsActions } from '../actions';
import { cacheKeyOf } from '../selectors';
import type { DocumentViewModel } from '../viewModel';
import { DocumentPrivacyPicker } from './DocumentPrivacyPicker';

/** What the menus of a document and of a folder share: the inputs of their buttons, and the modals that those open. */
export const useDocumentMenu = (document: DocumentViewModel, isGroup?: boolean) => {
  const { t } = useTranslation();
  const dispatch = useDispatch();
  const navigation = useNavigation();
  const { token } = useSession();
  // A ref, since the notice is shown by a call on its handle. The handle is read at the time of
  // the tap, because it is still null during the first render.
  const notice = useRef<TimedNoticeHandle>(null);
  // One value for both modals, so they can't be open together, and undefined means that neither
  // is.
  const [modal, setModal] = useState<'move' | 'privacy'>();
  const close = () => setModal(undefined);

  const inputs = {
    document,
    token,
    navigation,
    presentToast: () => notice.current?.present(),
    openMoveModal: () => setModal('move'),
    openPrivacyModal: () => setModal('privacy'),
  };
  // The picker exists only with the edit_privacy right. That right can be the number 0, which "&&"
  // would hand to React Native as text outside a Text, hence the conditional with null. Picking
  // the privacy that the document already has sends no request.
  const modals = (
    <>
      <MoveDocumentModal
        cacheId={cacheKeyOf(document)}
        documentViewModel={document}
        isGroup={isGroup}
        moveModalVisible={modal === 'move'}
        closeMoveModal={close}
      />
      {document.userPermissions?.edit_privacy ? (
        <DocumentPrivacyPicker
          visible={modal === 'privacy'}
          selectedPrivacy={document.privacy}
          onRequestClose={close}
          onPrivacySelect={({ value: privacy }) =>
            privacy !== document.privacy && dispatch(documentsActions.documentUpdateRequest(document, { privacy }))
          }
        />
      ) : null}
      <TimedNotice ref={notice} title={t('documents:copiedUrl')} style={styles.notice} />
    </>
  );
  return { inputs, modals };
};

const styles = StyleSheet.create({ notice: { top: 60 } });
