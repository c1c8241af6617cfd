/*
 * Shows who a document, photo or video belongs to, its date and a shortened description, with two
 * sheets that open from there. One sheet has the full text, and the other the form that edits it.
 * The viewer passes in the permissions, the way to a profile and the function that saves, so
 * nothing here talks to the store itself.
 */
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { isColorDark } from '@/lib/colors';
import type { Id } from '@/lib/id';
import { encodeEnt, titleTrim } from '@/lib/text';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Icon, IconButton } from '@/ui/icons';
import { BottomSheetHeader, PortalScrollableModal, useScrollableModal } from '@/ui/modals';
import { useLook } from '@/ui/theme/look';
import { truncateString } from '../documents/helpers';
import type { ItemRef } from '../records/loadItem';
import type { ProfileOpener } from './context';
import { DescriptionEditForm } from './DescriptionEditForm';

const SHORT_LENGTH = 80;
/**
 * For secondary text and icons on a dark background, where the colours of the theme may not be
 * readable.
 */
const FAINT_WHITE = 'rgba(255,255,255,0.5)';

interface TruncatedProps {
  content: string;
  textStyle?: StyleProp<TextStyle>;
  /** White text, for a dark background. */
  lightMode?: boolean;
  /** Of the "more" link. */
  onPress: () => void;
}

/**
 * Text of up to 80 characters is shown without a link, and from 81 on the link to the full text
 * follows it.
 */
export const TruncatedDescription = ({ content, textStyle, lightMode, onPress }: TruncatedProps) => {
  const { t, colors } = useLook();
  // A link colour that is light enough already is kept on a dark background.
  const color = lightMode && isColorDark(colors.linkColor) ? FAINT_WHITE : colors.linkColor;
  // Has to come after the hook, which React needs to run in every render.
  if (!content) return null;
  return (
    <Text style={textStyle}>
      {truncateString(content, SHORT_LENGTH, '... ')}
      {content.length > SHORT_LENGTH && (
        <Text role="link" onPress={onPress} style={{ color }}>
          {t('common:moreLower')}
        </Text>
      )}
    </Text>
  );
};

interface Props {
  /** White text, for a dark background. */
  lightMode?: boolean;
  user?: { id: Id; name?: string; profile_name?: string; link?: string };
  date: string;
  item: ItemRef & { description?: string };
  /**
   * Only whether it is truthy matters, hence `unknown`.
   */
  userPermissions?: { edit_description?: unknown };
  showMuted?: boolean;
  toUserBasedOnSettings?: ProfileOpener;
  handleClose: () => unknown;
  updateDescription: (text: string) => unknown;
}

/**
 * Without an owner the whole line is missing, including the date. The sheet with the full text
 * draws it again with dark text and without the bell, since it has a background of its own.
 */
const OwnerLine = ({ user, date, lightMode, showMuted, toUserBasedOnSettings, handleClose }: Props) => {
  const { global } = useLook();
  if (!user) return null;
  const openProfile = () => {
    // The viewer closes before the profile opens, so that it doesn't stay on top of it.
    handleClose();
    toUserBasedOnSettings?.(undefined, user);
  };
  // The name can be pressed only if the user has a link and the viewer gave a way to open
  // profiles. An empty `profile_name` falls back to `name`.
  return (
    <View style={styles.row}>
      <DebouncedTouchable
        accessibilityRole="link"
        hitSlop={10}
        disabled={!user.link || !toUserBasedOnSettings}
        onPress={openProfile}
        style={styles.shrinking}
      >
        <Text numberOfLines={1} style={[global.text, styles.name, lightMode && styles.white]}>
          {titleTrim(user.profile_name || user.name)}
        </Text>
      </DebouncedTouchable>
      <Text style={[global.itemMeta, styles.date, lightMode && { color: FAINT_WHITE }]}>{date}</Text>
      {showMuted && <Icon icon={{ fontIconName: 'bell-slash', weight: 300 }} size={20} tintColor="#fff" />}
    </View>
  );
};

/** The owner, date and description of a document, photo or video. */
export const DocumentDescription = (props: Props) => {
  const { lightMode, item } = props;
  // For display only. The form gets the `item` as it came and converts its description itself, so
  // passing this text on would convert it twice.
  const description = encodeEnt(item.description);
  const { t, global, colors } = useLook();
  // Each sheet has its own ref and its own pair of functions, so opening or closing one leaves the
  // other alone.
  const { modalRef: fullText, openModal: openFullText, closeModal: closeFullText } = useScrollableModal();
  const { modalRef: editor, openModal: openEditor, closeModal: closeEditor } = useScrollableModal();
  const textStyle = [global.text, styles.text, lightMode && styles.white];

  // The pencil is there for whoever may edit, while the invitation to add a description shows only
  // as long as there is none. Both open the same editor, and guests see neither. The sheets are
  // portals, so they aren't confined to this block's place in the layout.
  return (
    <View style={styles.block}>
      <OwnerLine {...props} />
      <View style={styles.row}>
        <TruncatedDescription content={description} {...{ textStyle, lightMode }} onPress={openFullText} />
        {props.userPermissions?.edit_description ? (
          <GuestAuthWrapper actionOnGuestLogin="hide">
            {description ? null : (
              <Text
                role="button"
                onPress={openEditor}
                style={[textStyle, { color: lightMode ? FAINT_WHITE : colors.descLightTextColor }]}
              >
                {t('documents:addDescription')}
              </Text>
            )}
            <IconButton
              icon={{ fontIconName: 'pencil', weight: 400 }}
              size={20}
              hitSlop={8}
              tintColor={lightMode ? FAINT_WHITE : colors.textIconColor}
              accessibilityLabel={t('documents:editDescription')}
              pressHandler={openEditor}
            />
          </GuestAuthWrapper>
        ) : null}
      </View>

      <PortalScrollableModal
        ref={fullText}
        modalStyle={styles.sheet}
        HeaderComponent={
          <BottomSheetHeader
            renderContent={() => <OwnerLine {...props} lightMode={false} showMuted={false} />}
            onClose={closeFullText}
          />
        }
      >
        <Text selectable style={[global.text, styles.fullText]}>
          {description}
        </Text>
      </PortalScrollableModal>
      <PortalScrollableModal
        ref={editor}
        modalStyle={[styles.sheet, !isColorDark(colors.bodyFrontBg) && styles.editor]}
        HeaderComponent={<BottomSheetHeader title={t('documents:editDescription')} onClose={closeEditor} />}
      >
        <DescriptionEditForm
          item={item}
          updateDescription={props.updateDescription}
          closeEditDescriptionModal={closeEditor}
        />
      </PortalScrollableModal>
    </View>
  );
};

/**
 * Behind the editor in light themes only. A dark theme keeps the sheet's usual background.
 */
const BACKGROUND_COLOR = 'rgb(243, 243, 248)';

const styles = StyleSheet.create({
  block: { gap: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  shrinking: { flexShrink: 1 },
  name: { fontWeight: '600' },
  date: { flexGrow: 1 },
  white: { color: '#fff' },
  text: { flex: 1, fontSize: 15 },
  sheet: { borderTopLeftRadius: 15, borderTopRightRadius: 15 },
  editor: { backgroundColor: BACKGROUND_COLOR },
  fullText: { margin: 20 },
});
