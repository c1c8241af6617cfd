import type { ReactNode } from 'react';
import { Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Icon, type IconRecord } from '../icons';
import { useTheme, type GlobalStyles } from '../theme';

export interface EmptyText {
  title?: string;
  text?: string;
  icon?: IconRecord | null;
  webIcon?: string;
  color?: string;
}

interface Props {
  global?: GlobalStyles;
  emptyText?: EmptyText;
  style?: StyleProp<ViewStyle>;
  online?: boolean;
  children?: ReactNode;
}

const offline: EmptyText = { title: 'No Internet Connection', icon: { fontIconName: 'wifi-slash', weight: 400 } };

export const EmptyListView = ({ emptyText = {}, style, online, ...look }: Props) => {
  const theme = useTheme();
  const { global = theme.global } = look;
  const { title, text, icon } = online === false ? offline : emptyText;
  return (
    <View style={[{ height: 260, alignItems: 'center', justifyContent: 'flex-end' }, style]}>
      <Icon icon={icon} size={90} tintColor={theme.colors.borderColor} />
      <Text style={global.emptyTitle}>{title}</Text>
      <Text style={global.emptyDesc}>{text}</Text>
    </View>
  );
};
