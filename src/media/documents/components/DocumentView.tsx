/*
 * Draws the page of one document and gathers the handlers that its menu needs. DocumentView takes
 * the document from its prop, or else from the cache by cacheId, and renders Content once there is
 * one; until then the page has just a close button. Content joins the shared menu inputs with its
 * own close, report and rename handlers, and renders the modals that these open. A deletion is
 * read from the store under cacheId and leads to handleClose.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';
import { useReport } from '@/activity/reporting';
import { formatDate } from '@/lib/dates';
import { titleTrim } from '@/lib/text';
import { useToUserBasedOnSettings } from '@/navigation';
import { isActivityComponentEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { MoreActionsButton } from '@/ui/actionSheet';
import { CloseButton } from '@/ui/buttons';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { BARHEIGHT, GUTTER, NAV_HEIGHT } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { DocumentDescription } from '../../viewer/DocumentDescription';
import { DocumentActivityPanel } from '../../viewer/PhotoActivityPanel';
import { documentActionButtons } from '../actionButtons';
import { documentsActions } from '../actions';
import { nameOf } from '../helpers';
import { useDocument } from '../useDocument';
import type { DocumentViewModel } from '../viewModel';
import { DocumentIcon } from './DocumentIcon';
import { PreviewButton } from './PreviewButton';
import { RenameDialog } from './RenameDialog';
import { useDocumentMenu } from './useDocumentMenu';

export interface DocumentViewProps {
  cacheId: string;
  /** Shown in place of the cached record. */
  documentViewModel?: DocumentViewModel;
  /** Opened in a group's own list. */
  isGroup?: boolean;
  /** With one, the reactions and comments of the document's post are shown. */
  currentUser?: object;
  handleClose: () => void;
}

/**
 * Separate from DocumentView so that its hooks run with a document that exists: useDocumentMenu
 * and the draft of the rename dialog read its fields at once.
 */
const Content = ({
  document,
  isGroup,
  currentUser,
  handleClose,
}: DocumentViewProps & { document: DocumentViewModel }) => {
  const { global, colors } = useLook();
  const dispatch = useDispatch();
  const language = useAppSelector(({ config }) => config.language);
  // The panel below needs both this and currentUser. DocumentRow opens its sheet without
  // currentUser, so the panel stays out there.
  const hasActivity = useAppSelector(isActivityComponentEnabled);
  // RenameDialog opens as it mounts, so this flag is enough to show it. It is cleared in onClosed,
  // not on the OK press, which leaves the modal time to close; the next rename then starts with
  // new state.
  const [isRenaming, setIsRenaming] = useState(false);
  const { inputs, modals } = useDocumentMenu(document, isGroup);
  const toUserBasedOnSettings = useToUserBasedOnSettings(inputs.navigation);
  // useReport is called inside the object, but still on each render and in the same place, as the
  // rules of hooks demand. Don't move it behind a condition.
  const actionButtons = documentActionButtons({
    ...inputs,
    handleClose,
    isActivityComponentEnabled: hasActivity,
    onReport: useReport('document'),
    openRenameModal: () => setIsRenaming(true),
  });
  const name = titleTrim(nameOf(document));

  return (
    <>
      <View style={[styles.header, global.bottomBorder]}>
        <CloseButton onClose={handleClose} />
        <MoreActionsButton
          object={document}
          actionButtons={actionButtons}
          color={colors.textIconColor}
          iconSize={26}
          headerProps={{ id: document.id, title: name }}
        />
      </View>
      <View style={styles.centre}>
        <DocumentIcon document={document} size={67} />
        <Text role="heading" style={[global.text, styles.name]}>
          {name}
        </Text>
        <PreviewButton document={document} />
      </View>
      <View style={styles.description}>
        <DocumentDescription
          user={document.user}
          date={formatDate(language, false, 'll')(document.dateModified)}
          item={document}
          userPermissions={document.userPermissions}
          toUserBasedOnSettings={toUserBasedOnSettings}
          handleClose={handleClose}
          updateDescription={(content) => dispatch(documentsActions.documentUpdateRequest(document, { content }))}
        />
      </View>
      {hasActivity && currentUser && (
        <View style={[styles.activity, { borderColor: colors.borderColor }]}>
          <DocumentActivityPanel item={document} closeModal={handleClose} />
        </View>
      )}
      {isRenaming && <RenameDialog document={document} onClosed={() => setIsRenaming(false)} />}
      {modals}
    </>
  );
};

/** One document: its preview, its description and all that can be done with it. */
export const DocumentView = (props: DocumentViewProps) => {
  const { global, colors } = useLook();
  const { bottom } = useSafeAreaInsets();
  const cached = useDocument(props.cacheId);
  // A view model that is passed in wins even when the cache holds something newer, so the caller
  // has to pass a new one for a change to show.
  const document = props.documentViewModel ?? cached;
  // An entry of null marks a removed item, while undefined means that there is no entry and must
  // not close the page. It is checked by cacheId, so it also works when the document itself came
  // in as a prop.
  const isDeleted = useAppSelector(({ documents }) => documents.changed.get(props.cacheId) === null);
  useWhenSet(isDeleted, props.handleClose);

  return (
    <View style={[styles.page, { backgroundColor: colors.bodyFrontBg, paddingBottom: bottom }]}>
      {document ? (
        <Content {...props} document={document} />
      ) : (
        <View style={[styles.header, global.bottomBorder]}>
          <CloseButton onClose={props.handleClose} />
        </View>
      )}
    </View>
  );
};

/**
 * The centre takes the height that the header, the description and the activity panel leave over,
 * which keeps those at the edges of the page. The bottom inset depends on the phone and is
 * therefore added where the page is rendered.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: NAV_HEIGHT,
    paddingTop: BARHEIGHT,
    paddingHorizontal: 15,
  },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  name: { maxWidth: 246, marginTop: 20, marginBottom: 25, fontWeight: '600', textAlign: 'center' },
  description: { paddingHorizontal: GUTTER, paddingBottom: 16 },
  activity: { minHeight: 60, borderTopWidth: StyleSheet.hairlineWidth },
});
