/*
 * Draws a pressable row for one document or folder, and lists such rows for records attached to
 * some content. PostDocuments renders one AttachedDocument per record, which looks the record up
 * in the store and turns the result into the view model that DocumentRow takes. A tap goes through
 * navigateHandler, which is given both a navigation target and openSheet. The sheet is rendered
 * beside the Pressable, not inside it.
 */
import { NavigationContext } from '@react-navigation/native';
import { use } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import type { DocumentRecord } from '@/api/records';
import { titleTrim } from '@/lib/text';
import type { Target } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Icon } from '@/ui/icons';
import { linesOf } from '@/ui/react/useHasLargeText';
import { useLook, type Look } from '@/ui/theme/look';
import { getIcon, nameOf, navigateHandler } from '../helpers';
import { cacheKeyOf, getAttachedDocument } from '../selectors';
import { documentToViewModel, type DocumentViewModel } from '../viewModel';
import { useDocumentSheet } from './useDocumentSheet';

interface Props extends Look {
  viewModel: DocumentViewModel;
  /** That of the row's screen by default. */
  navigation?: Target;
  style?: StyleProp<ViewStyle>;
  pressDisabled?: boolean;
  /** Called on a tap, before the item opens. */
  onItemPressCallback?: () => unknown;
}

/** A document or folder that is attached to a post, a reply or a message. */
export const DocumentRow = ({ viewModel, navigation, style, pressDisabled, onItemPressCallback, ...look }: Props) => {
  const { global, colors } = useLook(look);
  // Read straight from the context because useNavigation throws outside a navigator, whereas this
  // gives undefined there. It is the fallback for the navigation prop.
  const screen = use(NavigationContext);
  const { openSheet, sheet } = useDocumentSheet({ cacheId: cacheKeyOf(viewModel), documentViewModel: viewModel });

  const { type, title, extension, size } = viewModel;
  const ownName = nameOf(viewModel);
  // Without a name of its own, a document shows its title and extension: "Plans" with "pdf" gives
  // "Plans.pdf", and without an extension just "Plans". A folder gets no such fallback and shows
  // the spinner. The press is tied to ownName, so a row with a fallback name can be read but not
  // opened.
  const name = ownName || (type !== 'folder' && title ? [title, extension].filter(Boolean).join('.') : '');
  const kind = viewModel.extension_description || extension?.toUpperCase();

  // The callback runs one frame after the tap and the navigation a frame later, so what the
  // callback changes on the screen can start before the item opens. Its result is not awaited.
  const press = () =>
    requestAnimationFrame(() => {
      onItemPressCallback?.();
      requestAnimationFrame(() => navigateHandler(viewModel, navigation ?? screen, openSheet));
    });
  return (
    <>
      <Pressable
        role="button"
        disabled={pressDisabled || !ownName}
        onPress={press}
        style={[styles.box, { borderColor: colors.borderColor }, style]}
      >
        <Icon
          icon={getIcon(name ? extension : undefined)}
          size={34}
          tintColor={colors.textIconColor}
          rtlStyleFix="handled"
        />
        <View style={styles.texts}>
          {name ? (
            <Text numberOfLines={linesOf(2)} style={[global.text, styles.name]}>
              {titleTrim(name)}
            </Text>
          ) : (
            <ActivityIndicator size="small" color={colors.borderColor} style={styles.spinner} />
          )}
          <Text style={global.itemMeta}>{[size, kind].filter(Boolean).join(' · ')}</Text>
        </View>
      </Pressable>
      {sheet}
    </>
  );
};

/**
 * Renders nothing while the selector finds no document for the record.
 */
function AttachedDocument({ attached, ...row }: Omit<Props, 'viewModel'> & { attached: DocumentRecord }) {
  const document = useAppSelector((state) => getAttachedDocument(state, attached));
  return document && <DocumentRow {...row} viewModel={documentToViewModel(document)} />;
}

interface ListProps extends Omit<Props, 'viewModel'> {
  documents: readonly DocumentRecord[];
}

/**
 * A style passed in replaces the default bottom margin instead of adding to it, so the caller then
 * has to space the rows.
 */
export const PostDocuments = ({ documents, style = styles.spaced, ...row }: ListProps) =>
  documents.map((document) => (
    <AttachedDocument key={cacheKeyOf(document)} {...row} style={style} attached={document} />
  ));

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 13,
    padding: 16,
    borderRadius: 10,
    borderWidth: StyleSheet.hairlineWidth,
  },
  spaced: { marginBottom: 10 },
  texts: { flex: 1, gap: 4 },
  name: { fontWeight: '600' },
  spinner: { alignSelf: 'flex-start' },
});
