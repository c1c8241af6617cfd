/*
 * Lays a card with a member's picture, a message and a row of buttons into a bottom modal. It
 * keeps no state: the caller owns `visible`, and a press only runs the button's own `onPress`,
 * which has to close the modal itself. What the header needs is gathered in the rest props and
 * handed on as it came.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { MemberRecord } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { AppButton } from '@/ui/buttons';
import { Avatar, getAvatar } from '@/ui/images';
import { BottomModal } from '@/ui/modals';
import { correctBottomSafeArea, useTheme, type GlobalStyles } from '@/ui/theme';

interface HeaderProps {
  /**
   * Without a member the header is left out, while the buttons stay.
   */
  user?: MemberRecord;
  message: string;
  global: GlobalStyles;
}

export const ViewAsModalHeader = ({ user, message, global }: HeaderProps) =>
  user && (
    <View style={styles.header}>
      <Avatar size={50} source={{ uri: getAvatar(user.avatar_urls?.full) }} />
      <Text style={[global.viewAsRestoreHeaderTitle, styles.message]}>
        {message} <Text style={global.viewAsRestoreHeaderUser}>{titleTrim(user.name)}</Text>
      </Text>
    </View>
  );

interface Props extends HeaderProps {
  visible: boolean;
  onRequestClose: () => void;
  /**
   * The first one is drawn as secondary, so the order matters. The texts are also the React keys
   * and must differ within one modal.
   */
  buttons?: { text: string; onPress: () => void }[];
}

/** Asks before the app is seen as somebody else, or as oneself again. */
export const ViewAsModal = ({ visible, onRequestClose, buttons = [], ...header }: Props) => {
  // The card has a margin of 16 already, so only what the corrected inset has beyond that is
  // added: 34 gives 18, and 10 gives 0 instead of a negative padding.
  const { bottom } = useSafeAreaInsets();
  // Read from `header` and not taken out of the props, as `ViewAsModalHeader` needs it too.
  const { global } = header;
  const { colors } = useTheme();
  return (
    <BottomModal visible={visible} onRequestClose={onRequestClose} modalProps={{ closeOnOverlayTap: false }}>
      <View style={{ paddingBottom: Math.max(0, correctBottomSafeArea(bottom) - 16) }}>
        <View style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}>
          <ViewAsModalHeader {...header} />
          <View style={[global.row, styles.buttons]}>
            {buttons.map(({ text, onPress }, at) => (
              <AppButton
                key={text}
                global={global}
                label={text}
                isSecondary={at === 0}
                onPress={onPress}
                style={styles.button}
              />
            ))}
          </View>
        </View>
      </View>
    </BottomModal>
  );
};

const styles = StyleSheet.create({
  card: { margin: 16, padding: 16, paddingTop: 40, borderRadius: 16, alignItems: 'center' },
  header: { alignItems: 'center', paddingBottom: 30 },
  message: { marginTop: 12, textAlign: 'center' },
  buttons: { alignSelf: 'stretch', paddingHorizontal: 10 },
  button: { flex: 1, minHeight: 40, marginHorizontal: 5, paddingHorizontal: 8 },
});
