/** The parts of the header card that custom code may replace. */
import { Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import type { Count } from '@/api/records';
import type { Translate } from '@/i18n';
import type { MemberViewModel } from '@/store/viewModels';
import { TextDot } from '@/ui/labels/TextDot';
import type { GlobalStyles, ThemeColors } from '@/ui/theme';

/**
 * Both styles come from the caller; UserType and FullName add none of their own.
 */
interface Labelled {
  user: MemberViewModel;
  styles: { container: StyleProp<ViewStyle>; text: StyleProp<TextStyle> };
}

export const UserType = ({ user, styles }: Labelled) => (
  <View style={styles.container}>
    <Text numberOfLines={1} style={styles.text}>
      {user.type}
    </Text>
  </View>
);

export const FullName = ({ user, styles }: Labelled) => (
  <View style={styles.container}>
    <Text role="heading" style={styles.text}>
      {user.fullname}
    </Text>
  </View>
);

interface HandleProps {
  hideHandle: boolean;
  name: string;
  colors: ThemeColors;
  styles: { text: StyleProp<TextStyle>; dot: StyleProp<TextStyle> };
}

/**
 * The dot stands after the name and goes away together with it, so a hidden handle leaves no
 * separator at the start of the line.
 */
export const Handle = ({ hideHandle, name, colors, styles }: HandleProps) =>
  hideHandle ? null : (
    <>
      <Text style={styles.text}>{name}</Text>
      <TextDot color={colors.descLightTextColor} style={styles.dot} />
    </>
  );

interface Worded {
  user: MemberViewModel;
  global: GlobalStyles;
  t: Translate;
}

/**
 * Without a registration date nothing is drawn, so formatDateFunc is never called with an empty
 * one.
 */
export const Registered = ({
  user,
  global,
  t,
  formatDateFunc,
}: Worded & { formatDateFunc: (date: string) => string }) =>
  user.registeredDate ? (
    <Text style={global.xProfileJoined}>{`${t('members:joined')} ${formatDateFunc(user.registeredDate)}`}</Text>
  ) : null;

export const FollowCounts = ({ user, global, t, styles }: Worded & { styles: Record<'row' | 'block', ViewStyle> }) => {
  // A missing or empty count is shown as 0. `accessible` joins the number and its label into one
  // element, so a screen reader reads them together.
  const block = (count: Count | undefined, label: string) => (
    <View accessible style={styles.block}>
      <Text style={global.xProfileCount}>{count || 0}</Text>
      <Text style={global.xProfileCountTitle}>{label}</Text>
    </View>
  );
  // The translation needs a real number to choose between singular and plural. A count of '1'
  // becomes 1, and text that is no number becomes 0 for that choice, while the block still shows
  // the count as it came.
  return (
    <View style={styles.row}>
      {block(user.followers, t('members:followers', { count: Number(user.followers) || 0 }))}
      {block(user.following, t('members:following'))}
    </View>
  );
};
