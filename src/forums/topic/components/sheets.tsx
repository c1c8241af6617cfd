/*
 * Draws the bottom sheets of a topic's screen: a list of actions, and a notice that the discussion
 * is closed. Both wrap their content in the same private frame, which supplies the header, the
 * close button and the bottom spacing. The caller owns the modal's ref and its closing function
 * and passes them in, so opening happens outside.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Icon, type IconRecord } from '@/ui/icons';
import { Avatar } from '@/ui/images';
import { BottomSheetHeader, PortalScrollableModal, type useScrollableModal } from '@/ui/modals';
import { correctBottomSafeArea, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { ReplyActionKey, TopicActionKey } from '../options';

type ActionKey = TopicActionKey | ReplyActionKey;

const TRASH_COLOR = '#FF3B30';

/**
 * Checked against both sets of keys, so an action added to the options without an icon here fails
 * to compile.
 */
const icons = {
  edit: { fontIconName: 'edit', weight: 400 },
  close: { fontIconName: 'sign-out', weight: 400 },
  stick: { fontIconName: 'thumbtack', weight: 400 },
  merge: { fontIconName: 'copy', weight: 400 },
  spam: { fontIconName: 'exclamation-triangle', weight: 400 },
  report: { fontIconName: 'flag', weight: 400 },
  trash: { fontIconName: 'trash', weight: 400 },
  split: { fontIconName: 'split', weight: 400 },
  move: { fontIconName: 'arrows', weight: 400 },
} satisfies Record<ActionKey, IconRecord>;

/**
 * Takes what useScrollableModal returns apart from openModal, so a caller splits that off and
 * spreads the rest.
 */
interface SheetProps extends Omit<ReturnType<typeof useScrollableModal>, 'openModal'> {
  title: string;
  avatar?: string;
}

/**
 * Without an avatar the title stands alone. A long title shrinks beside the avatar and is cut to
 * one line.
 */
function Sheet({ modalRef, closeModal, title, avatar, children }: SheetProps & { children: ReactNode }) {
  const { global } = useLook();
  const { bottom } = useSafeAreaInsets();
  const renderTitle = () => (
    <View style={styles.title}>
      {avatar ? <Avatar size={40} source={{ uri: avatar }} /> : null}
      <Text role="heading" numberOfLines={1} style={[global.filterTitle, styles.shrinking]}>
        {title}
      </Text>
    </View>
  );
  // The bottom padding is the larger of the corrected inset and GUTTER, so a device without an
  // inset still gets a margin.
  return (
    <PortalScrollableModal
      ref={modalRef}
      adjustToContentHeight
      HeaderComponent={<BottomSheetHeader renderContent={renderTitle} onClose={closeModal} />}
    >
      <View style={[styles.body, { paddingBottom: Math.max(correctBottomSafeArea(bottom), GUTTER) }]}>
        <View style={[global.roundBox, styles.box]}>{children}</View>
      </View>
    </PortalScrollableModal>
  );
}

interface ActionsSheetProps<Key> extends SheetProps {
  /**
   * Decides which rows appear and in what order.
   */
  order: Key[];
  /**
   * May also hold labels for keys that aren't in the order; those are not drawn.
   */
  labels: Map<Key, string>;
  onPress: (key: Key) => unknown;
}

/** The actions of a topic or of a reply. */
export function ActionsSheet<Key extends ActionKey>({ order, labels, onPress, ...sheet }: ActionsSheetProps<Key>) {
  const { global, colors } = useLook();
  // Closing comes first, so that an action which navigates or opens something else doesn't start
  // with this sheet still asked to be open.
  const choose = (key: Key) => {
    sheet.closeModal();
    onPress(key);
  };
  return (
    <Sheet {...sheet}>
      {order.map((key, index) => {
        const label = labels.get(key);
        // Colours the icon and the text alike; only the trash row departs from the theme.
        const color = key === 'trash' ? TRASH_COLOR : colors.textColor;
        return (
          <TouchableOpacity
            key={key}
            accessibilityRole="button"
            // The sheet has a "Close" of its own.
            aria-label={key === 'close' ? `${label}, ${sheet.title}` : label}
            onPress={() => choose(key)}
            style={[styles.row, index > 0 && global.topBorder]}
          >
            <Icon icon={icons[key]} size={24} tintColor={color} />
            <Text style={[global.text, styles.shrinking, { color }]}>{label}</Text>
          </TouchableOpacity>
        );
      })}
    </Sheet>
  );
}

/**
 * The title is fixed by the translation, so callers can't pass one.
 */
export function ClosedDiscussionSheet(sheet: Omit<SheetProps, 'title'>) {
  const { t, global } = useLook();
  return (
    <Sheet {...sheet} title={t('forums:discussionClosedTitle')}>
      <Text style={[global.text, styles.description]}>{t('forums:discussionClosedDescription')}</Text>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  shrinking: { flexShrink: 1 },
  body: { paddingHorizontal: GUTTER },
  box: { padding: 0, overflow: 'hidden' },
  row: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 14, paddingHorizontal: 16 },
  description: { padding: GUTTER },
});
