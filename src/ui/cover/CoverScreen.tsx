import { useNavigation, useRoute } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useSharedValue, type SharedValue } from 'react-native-reanimated';
import type { BarStyle } from '../device/statusBar';
import { useTheme } from '../theme';
import { IntercomButton } from '../widgets';
import { CoverImageHeader, type CoverImageHeaderProps } from './CoverImageHeader';
import { CoverImageStatusBarController } from './CoverImageStatusBarController';
import { useCoverStatusBar } from './useCoverStatusBar';

interface ListInputs {
  disableNav: true;
  headerHeight: number;
  scrollY: SharedValue<number>;
  listWrapStyle: ViewStyle;
}

interface Props extends Omit<CoverImageHeaderProps, 'children' | 'y'> {
  /** Told how the status bar looks over the cover, once that is known. */
  onSetStatusStyle?: (style: BarStyle) => void;
  /** Draws the list screen with what makes it lie on the cover; its own header leaves the cover's height free. */
  children: (inputs: ListInputs) => ReactNode;
}

/** The page of one forum, group or member: a list under a cover, whose title stays when the cover has gone. */
export const CoverScreen = ({ children, source, height, onSetStatusStyle, ...header }: Props) => {
  const { colors } = useTheme();
  const scrollY = useSharedValue(0);
  const setCoverStyle = useCoverStatusBar(scrollY, height);
  const takeStyle = (style: BarStyle) => {
    setCoverStyle(style);
    onSetStatusStyle?.(style);
  };
  const image = typeof source === 'object' ? source.uri : source;
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <IntercomButton />
      <CoverImageStatusBarController
        key={image}
        image={typeof image === 'string' ? image : undefined}
        backgroundColor={colors.bodyBg}
        onSetStatusStyle={takeStyle}
      />
      <CoverImageHeader
        navigation={useNavigation()}
        route={useRoute()}
        enableGradient={Boolean(source)}
        {...header}
        source={source}
        height={height}
        y={scrollY}
      />
      {children({ disableNav: true, headerHeight: height, scrollY, listWrapStyle: styles.list })}
    </View>
  );
};

const styles = StyleSheet.create({ screen: { flex: 1 }, list: { backgroundColor: 'transparent' } });
