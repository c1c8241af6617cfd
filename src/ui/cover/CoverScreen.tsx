import { useNavigation, useRoute } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../theme';
import { IntercomButton } from '../widgets';
import { CoverImageHeader, type CoverImageHeaderProps } from './CoverImageHeader';
import { CoverImageStatusBarController } from './CoverImageStatusBarController';
import { useCoverStatusBar } from './useCoverStatusBar';

interface Props extends Omit<CoverImageHeaderProps, 'children'> {
  /** A list that leaves the cover's height free at its top and tells `y` how far it is scrolled. */
  children: ReactNode;
}

/** The page of one forum, group or member: a list under a cover, whose title stays when the cover has gone. */
export const CoverScreen = ({ children, source, ...header }: Props) => {
  const { colors } = useTheme();
  const image = typeof source === 'object' ? source.uri : source;
  const setCoverStyle = useCoverStatusBar(header.y, header.height);
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <IntercomButton />
      <CoverImageStatusBarController
        key={image}
        image={typeof image === 'string' ? image : undefined}
        backgroundColor={colors.bodyBg}
        onSetStatusStyle={setCoverStyle}
      />
      <CoverImageHeader
        navigation={useNavigation()}
        route={useRoute()}
        enableGradient={Boolean(source)}
        {...header}
        source={source}
      />
      {children}
    </View>
  );
};

const styles = StyleSheet.create({ screen: { flex: 1 } });
