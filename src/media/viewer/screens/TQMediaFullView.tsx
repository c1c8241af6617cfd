/*
 * Pages through a list of image addresses on a black screen, with a header to go back by and dots
 * for the position. The page index is local state that the pager changes and the dots follow.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useWithoutTabBar, type ScreenInputs } from '@/navigation';
import { backButton } from '@/ui/buttons/backButton';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { AppImage } from '@/ui/images';
import { useTheme } from '@/ui/theme';
import { LongPager, LongPagerDots } from '../LongPager';

/** Pages through plain images, such as those in a topic's text. */
export default function TQMediaFullView({ navigation, route }: ScreenInputs<'TQMediaFullView'>) {
  // The screen may be opened without params; it then has zero pages and still offers the way back.
  const { tqMedia = [], currentIndex = 0 } = route.params ?? {};
  const { global, colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const [index, setIndex] = useState(currentIndex);
  useWithoutTabBar(navigation);
  // With several images, a peek of 24 and side margins of 6 let the edges of the neighbours show,
  // which tells that there is more. A single image gets the full width.
  const hasNeighbours = tqMedia.length > 1;
  return (
    <View style={styles.screen}>
      <FakeHeader
        style={[global.header, global.headerBorder]}
        headerLeft={backButton({ navigation, colors, headerColor: colors.headerIconColor })}
      />
      <LongPager
        count={tqMedia.length}
        index={index}
        onIndexChange={setIndex}
        peek={hasNeighbours ? 24 : 0}
        renderPage={(page) => (
          <AppImage
            source={{ uri: tqMedia[page]?.url }}
            resizeMode="contain"
            style={[styles.image, hasNeighbours && styles.apart]}
          />
        )}
      />
      <LongPagerDots count={tqMedia.length} index={index} bottom={bottom + 16} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000' },
  image: { flex: 1 },
  apart: { marginHorizontal: 6 },
});
