import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { GuestAuthWrapper, type GuestAuthWrapperProps } from '../featureParts';
import { useTheme } from '../theme';

export interface FakeHeaderProps {
  headerLeft?: ReactNode;
  headerTitle?: ReactNode;
  headerRight?: ReactNode;
  headerBgColor?: string;
  style?: StyleProp<ViewStyle>;
  headerRightAuthWrapperProps?: GuestAuthWrapperProps;
}

export const FakeHeader = ({ headerLeft, headerTitle, headerRight, headerBgColor, ...look }: FakeHeaderProps) => {
  const { global } = useTheme();
  return (
    <View style={[global.row, global.fakeHeader, { backgroundColor: headerBgColor ?? 'transparent' }, look.style]}>
      <View style={styles.row}>
        <View style={global.headerButtonLeft}>{headerLeft}</View>
        <View style={global.headerCustomTitle}>{headerTitle}</View>
        <View style={global.headerButtonRight}>
          <GuestAuthWrapper actionOnGuestLogin="hide" {...look.headerRightAuthWrapperProps}>
            {headerRight}
          </GuestAuthWrapper>
        </View>
      </View>
    </View>
  );
};

const styles = StyleSheet.create({ row: { flex: 1, flexDirection: 'row', alignItems: 'center' } });
