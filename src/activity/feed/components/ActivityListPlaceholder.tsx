/*
 * Draws the skeleton of a feed while posts load: a header with an avatar and two lines, then two
 * lines of text and a large block for the picture. `Outlines` calls the function child with a
 * position, and positions above 0 get a strip 10 high in front as a divider, so the outline at 0
 * starts without one.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { LoadingPlaceholder, Outlines } from '@/ui/loaders';
import { indentation } from '../../comments/layout';

/** The outline of posts that are on their way. */
export function ActivityListPlaceholder({ count = 1, delay }: { count?: number; delay?: number }) {
  // Read here because a hook may not be called inside the callback below.
  const navigation = useNavigation();
  return (
    <Outlines count={count} delay={delay}>
      {(at) => (
        <View>
          {at > 0 && <LoadingPlaceholder type="image" width="100%" height={10} navigation={navigation} />}
          <View style={styles.post}>
            <View style={styles.header}>
              <LoadingPlaceholder type="avatar" size={44} navigation={navigation} />
              <View style={styles.names}>
                <LoadingPlaceholder width="70%" navigation={navigation} />
                <LoadingPlaceholder type="metaTextLine" width="35%" navigation={navigation} />
              </View>
            </View>
            <LoadingPlaceholder width="100%" navigation={navigation} />
            <LoadingPlaceholder width="35%" navigation={navigation} />
            <LoadingPlaceholder type="image" width="100%" height={130} borderRadius={8} navigation={navigation} />
          </View>
        </View>
      )}
    </Outlines>
  );
}

/**
 * `flex: 1` on `names` makes the 70% and 35% lines count from the room beside the avatar.
 */
const styles = StyleSheet.create({
  post: { paddingHorizontal: indentation, paddingVertical: 16, gap: 10 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 4 },
  names: { flex: 1, gap: 8 },
});
