/*
 * Assembles the top of a forum's screen: the details on the cover, slots for custom components
 * around them, and the link to the group. Custom code may replace the whole header or just the
 * details, and gets the same set of props in both cases. The forum and its buttons reach the
 * description's sheet through a context instead of props, which lets the wrapper component keep
 * one identity.
 */
import { useNavigation } from '@react-navigation/native';
import { createContext, useContext, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { openScreen } from '@/navigation';
import { shortContent, titleTrim } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import type { BarStyle } from '@/ui/device/statusBar';
import { useLook } from '@/ui/theme/look';
import { GUTTER, NAV_HEIGHT } from '@/ui/theme';
import { useFormatDate } from '@/ui/react/useFormatDate';
import { AssociatedObject } from './AssociatedObject';
import { BottomSheetWrapper, type ForumSheet } from './BottomSheetWrapper';
import { ForumDetails } from './ForumDetails';

/**
 * Undefined outside the header, where the wrapper then shows its children without a sheet.
 */
const SheetContext = createContext<ForumSheet | undefined>(undefined);

/** Keeps its identity when the forum's actions change: a new component would remount and close the sheet. */
const ForumBottomSheetWrapper = ({ children }: { children: ReactNode }) => {
  // Reading the context here makes an open sheet follow changes of the buttons or of the
  // connection.
  const sheet = useContext(SheetContext);
  return sheet ? <BottomSheetWrapper {...sheet}>{children}</BottomSheetWrapper> : children;
};

interface Props extends ForumSheet {
  HEADER_HEIGHT: number;
  /** Whether dark or light texts can be read on the cover. */
  contentStyle: BarStyle;
}

/** The header over a forum's cover image, followed by a link to the forum's group. */
export const ForumHeader = ({ HEADER_HEIGHT, forum, actionButtons, contentStyle }: Props) => {
  const { group } = forum;
  const look = useLook();
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  // Offline the buttons stay in the sheet's list but the sheet is marked disabled.
  const disableActionButtons = !useOnline();
  const formatDateFunc = useFormatDate();
  const navigation = useNavigation();
  // Does nothing for a forum without a group. For group 12 the last argument is
  // GroupsSingleScreen-12, so it differs from group to group.
  const navigateToGroup = () =>
    group && openScreen(navigation, 'GroupsSingleScreen', { group }, `GroupsSingleScreen-${group.id}`);

  // Read on every render, unlike the group banner, which keeps the component it found first.
  const hooks = getExternalCodeSetup().forumSingleHooksApi;
  const hideShortContent = hooks.forumSingleHideShortContent;
  /** Props for the components that custom code supplies. */
  const all = {
    ...look,
    forum,
    actionButtons,
    disableActionButtons,
    HEADER_HEIGHT,
    contentStyle,
    hideShortContent,
    formatDateFunc,
    navigateToGroup,
  };
  // Replaces everything below, including the provider of the sheet context. It must stay after the
  // hook calls above, as React needs the same hooks in the same order on each render.
  if (hooks.ForumHeaderRenderer) return <HookComponent {...all} Custom={hooks.ForumHeaderRenderer} />;

  // Guests get an empty list of buttons, yet the description still opens the sheet, so they can
  // read the full text.
  const sheet = { forum, actionButtons: isLoggedIn ? actionButtons : [], disabled: disableActionButtons };
  // The details get white, shadowed text only over a cover or a custom background, and otherwise
  // keep the theme's color. The limit for the description depends on the height: 249 gives 150 and
  // 250 gives 180. The group strip needs an id, and takes the small picture before the full one.
  return (
    <SheetContext value={sheet}>
      <View style={[styles.cover, { height: HEADER_HEIGHT }]}>
        <HookComponent Custom={hooks.BeforeDetailsComponent} forum={forum} />
        <HookComponent
          {...all}
          Default={ForumDetails}
          Custom={hooks.ForumDetailsComponent}
          textStyle={forum.coverImage || hooks.customHeaderBackground ? styles.onPicture : undefined}
          forumShortContent={shortContent(forum.shortContent, HEADER_HEIGHT < 250 ? 150 : 180)}
          ForumBottomSheetWrapper={ForumBottomSheetWrapper}
        />
        <HookComponent Custom={hooks.AfterDetailsComponent} forum={forum} />
      </View>
      {group?.id ? (
        <AssociatedObject
          {...look}
          subtitle={look.t('forums:associatedGroup')}
          name={titleTrim(group.name)}
          uri={group.avatar_urls?.thumb || group.avatar_urls?.full}
          navigate={navigateToGroup}
        />
      ) : null}
      <HookComponent Custom={hooks.AfterProfileHeader} forum={forum} />
    </SheetContext>
  );
};

const styles = StyleSheet.create({
  cover: { paddingTop: NAV_HEIGHT, paddingBottom: 20, paddingHorizontal: 2 * GUTTER },
  onPicture: { color: '#fff', textShadowColor: 'rgba(0, 0, 0, 0.4)', textShadowRadius: 8 },
});
