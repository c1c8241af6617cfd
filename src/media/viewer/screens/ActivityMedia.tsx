/*
 * Shows the images of one post on a black screen, between the post's text above and its header and
 * reaction button below. The post comes in the route's params, while its likes are read from the
 * store, so that a reaction given here shows at once. The page and the popup's visibility are
 * local state. When the store has no such post, the screen goes back.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { getActivityById } from '@/activity/cache/selectors';
import { ActivityItemHeader } from '@/activity/item/components/ActivityItemHeader';
import { ReactionButton } from '@/activity/reactions/components/ReactionButton';
import type { ActivityViewModel } from '@/activity/viewModel';
import { useDeeplinkClickHandler, useWithoutTabBar, whenInView, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { ActionSheetButton, filterActions, type ActionConfig } from '@/ui/actionSheet';
import { IconButton } from '@/ui/icons';
import { AppImage } from '@/ui/images';
import { BottomModal } from '@/ui/modals';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { HEADERHEIGHT } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { LongPager } from '../LongPager';

interface PopupProps {
  item: ActivityViewModel;
  actionsList: readonly ActionConfig[];
  visible: boolean;
  close: () => void;
}

/**
 * Lists the actions that `filterActions` lets through for this post, or a line of text saying
 * there are none, so the sheet is not empty when the list is. Each button gets `close`, with which
 * it can put the sheet away. Labels serve as keys and so have to differ within one list.
 */
const ActivityMediaPopup = ({ item, actionsList, visible, close }: PopupProps) => {
  const { t, global, colors } = useLook();
  const buttons = filterActions(actionsList, item);
  return (
    <BottomModal visible={visible} onRequestClose={close}>
      <View style={[styles.popup, { backgroundColor: colors.bodyFrontBg }]}>
        {buttons.map((button) => (
          <ActionSheetButton
            key={button.label}
            button={button}
            object={item}
            closeBottomSheet={close}
            textColor={colors.textColor}
            spinnerColor={colors.headerIconColor}
            style={styles.popupRow}
          />
        ))}
        {!buttons.length && (
          <View style={[styles.popupRow, styles.centred]}>
            <Text style={global.text}>{t('activities:noActions')}</Text>
          </View>
        )}
      </View>
    </BottomModal>
  );
};

/** The images of one post, with its text and its actions. Only custom code opens it. */
export default function ActivityMedia({ navigation, route }: ScreenInputs<'ActivityMedia'>) {
  // Custom code may bring its own selector for a post that isn't kept in the usual cache. It has
  // to be curried in the same way, first the state and then the id as a string.
  const {
    item: given,
    currentIndex = 0,
    actionsList = [],
    getActivityById: findActivity = getActivityById,
  } = route.params;
  const { t, global } = useLook();
  const { attemptDeepLink } = useDeeplinkClickHandler(navigation);
  // The param sets the first page and nothing more; a later change of `currentIndex` doesn't turn
  // the pages.
  const [index, setIndex] = useState(currentIndex);
  const [isPopupOpen, setIsPopupOpen] = useState(false);
  const openPopup = () => setIsPopupOpen(true);
  const closePopup = () => setIsPopupOpen(false);
  const cached = useAppSelector((state) => findActivity(state)(String(given.id)));
  // Covers a post that leaves the cache while it is shown, such as a deleted one. The way back
  // goes through `whenInView`, because this screen may lie beneath another one at that time and
  // `goBack` would then concern the wrong screen.
  useWhenSet(!cached, () => whenInView(navigation, navigation.goBack));
  useWithoutTabBar(navigation);

  // Only the like state is taken from the cache; text, media and permissions stay as the opener
  // gave them. A count of "7" becomes 7, and a missing one becomes 0, since Number(undefined) is
  // NaN and falls through to the zero. Without a cached post the given one is drawn unchanged
  // until the screen has gone back.
  const item = cached
    ? { ...given, isFavorite: cached.favorited ?? false, favoriteCount: Number(cached.favorite_count) || 0 }
    : given;
  const images = item.media;
  // White whatever the theme, as the screen behind the buttons is black in every theme.
  const button = { size: 22, tintColor: '#fff', hitSlop: 10 };
  return (
    <SafeAreaView style={styles.screen}>
      <View style={styles.header}>
        <IconButton
          {...button}
          icon={{ fontIconName: 'times', weight: 400 }}
          accessibilityLabel={t('common:close')}
          pressHandler={() => navigation.goBack()}
        />
        <IconButton
          {...button}
          icon={{ fontIconName: 'ellipsis-h', weight: 300 }}
          accessibilityLabel={t('common:more')}
          pressHandler={openPopup}
        />
      </View>
      <View style={styles.band}>
        <Text numberOfLines={3} style={[global.text, styles.white]}>
          {item.contentStripped}
        </Text>
      </View>
      <View style={styles.pages}>
        <LongPager
          count={images.length}
          index={index}
          onIndexChange={setIndex}
          renderPage={(page) => (
            <AppImage source={{ uri: images[page]?.url }} resizeMode="contain" style={styles.image} />
          )}
        />
      </View>
      <View style={styles.band}>
        <ActivityItemHeader
          item={item}
          showAvatar={false}
          hidePrivacy
          textColor="#fff"
          attemptDeepLink={attemptDeepLink}
        />
        {item.can_favorite ? (
          <ReactionButton
            lightMode
            reactionItem={{
              id: item.id,
              component: 'activity',
              reactions: item.reactionId,
              isFavorite: item.isFavorite,
            }}
            tintColor={{ active: '#fff', inactive: 'rgba(255,255,255,0.8)' }}
          />
        ) : null}
      </View>
      <ActivityMediaPopup item={item} actionsList={actionsList} visible={isPopupOpen} close={closePopup} />
    </SafeAreaView>
  );
}

/**
 * The two bands take one share of the height each and the pages 2.3, so the images get a little
 * over half of what the header and the margin leave. Equal bands keep the pages near the middle,
 * however long the text is.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: HEADERHEIGHT,
    paddingHorizontal: 10,
  },
  band: { flex: 1, justifyContent: 'flex-end', paddingHorizontal: 16, paddingBottom: 8 },
  pages: { flex: 2.3, marginBottom: 40 },
  image: { flex: 1 },
  white: { color: '#fff' },
  popup: { alignSelf: 'center', width: '90%', marginBottom: 40, paddingVertical: 8, borderRadius: 12 },
  popupRow: { minHeight: 60, paddingHorizontal: 16 },
  centred: { alignItems: 'center', justifyContent: 'center' },
});
