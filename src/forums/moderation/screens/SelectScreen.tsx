/*
 * Lists the candidate topics with one of them marked, and gives the marked ID to the selectHandler
 * from the route's params when the user confirms. The mark is local state, so cancelling leaves
 * the form's choice as it was.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Header } from '@/content/composer/Header';
import { titleTrim } from '@/lib/text';
import { useWithoutTabBar, type ScreenInputs } from '@/navigation';
import { Icon } from '@/ui/icons';
import { AppList } from '@/ui/lists';
import { correctBottomSafeArea } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { DropdownTopic } from '../actions';
import { SelectListItem } from '../components/SelectListItem';

/** Picks the discussion that a merge, split or move goes to. */
export default function SelectScreen({ navigation, route }: ScreenInputs<'SelectScreen'>) {
  const { items, selectHandler, title } = route.params ?? {};
  const { t, colors } = useLook();
  const { bottom } = useSafeAreaInsets();
  // The first item starts out marked, so there is something to hand over at once. The list also
  // gets the mark as extraData: its data stays the same when the mark moves, and the rows might
  // not be drawn again.
  const [markedId, mark] = useState(items?.[0]?.ID);
  useWithoutTabBar(navigation);
  // With no items there is nothing to pick, so the screen closes itself, in an effect because
  // navigating during render isn't allowed. The focus check keeps it from popping some other
  // screen.
  useEffect(() => {
    if (markedId === undefined && navigation.isFocused()) navigation.goBack();
  }, [markedId, navigation]);
  if (markedId === undefined) return null;

  // The choice is handed over before the screen goes. Without the focus check, a second press
  // while it is closing could take the form away too.
  const done = () => {
    selectHandler?.(markedId);
    if (navigation.isFocused()) navigation.goBack();
  };
  const check = <Icon fontIconName="check" weight={400} size={22} tintColor={colors.linkColor} rtlStyleFix="handled" />;
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <Header
        navigation={navigation}
        title={title}
        cancelLabel={t('select:cancel')}
        postLabel={t('select:done')}
        handleSubmit={done}
      />
      <AppList<DropdownTopic>
        data={items}
        extraData={markedId}
        keyExtractor={({ ID }) => String(ID)}
        renderItem={({ item: { ID, post_title } }: { item: DropdownTopic }) => (
          <SelectListItem
            title={titleTrim(post_title)}
            isSelected={ID === markedId}
            rightIcon={ID === markedId && check}
            onPress={() => mark(ID)}
          />
        )}
        contentContainerStyle={{ paddingBottom: correctBottomSafeArea(bottom) }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
