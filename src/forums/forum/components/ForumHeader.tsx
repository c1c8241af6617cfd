import { createContext, useContext, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import type { ActionButtonSpec } from '@/activity';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Translate } from '@/i18n';
import type { RootState } from '@/store/state';
import { shortContent } from '@/store/text';
import type { ForumViewModel } from '@/store/viewModels';
import { GUTTER, NAV_HEIGHT, type GlobalStyles, type ThemeColors } from '@/ui/theme';
import { AssociatedObject } from './AssociatedObject';
import { BottomSheetWrapper, type BottomSheetWrapperProps } from './BottomSheetWrapper';
import { ForumDetails } from './ForumDetails';

interface Props {
  forum: ForumViewModel;
  HEADER_HEIGHT: number;
  actionButtons: ActionButtonSpec[];
  disableActionButtons: boolean;
  navigateToGroup: () => unknown;
  formatDateFunc: (date: string | undefined) => string;
  contentStyle?: StyleProp<ViewStyle>;
  t: Translate;
  colors: ThemeColors;
  global: GlobalStyles;
}

type Sheet = Omit<BottomSheetWrapperProps, 'children'>;
const SheetContext = createContext<Sheet | undefined>(undefined);

/** The same component whatever its forum's actions are: a new one would close the sheet at each change. */
const ForumBottomSheetWrapper = ({ children }: { children: ReactNode }) => {
  const sheet = useContext(SheetContext);
  return sheet ? <BottomSheetWrapper {...sheet}>{children}</BottomSheetWrapper> : children;
};

/** On the cover of a forum; below it the group that the forum belongs to. */
export const ForumHeader = (props: Props) => {
  const { forum, HEADER_HEIGHT, actionButtons, disableActionButtons, t, colors, global } = props;
  const isLoggedIn = useSelector(({ auth }: RootState) => auth.isLoggedIn);
  const hooks = getExternalCodeSetup().forumSingleHooksApi;
  const hideShortContent = hooks.forumSingleHideShortContent;
  if (hooks.ForumHeaderRenderer) {
    return <HookComponent {...props} Custom={hooks.ForumHeaderRenderer} hideShortContent={hideShortContent} />;
  }

  const { group } = forum;
  const buttons = isLoggedIn ? actionButtons : [];
  return (
    <SheetContext value={{ forum, actionButtons: buttons, disabled: disableActionButtons, t, colors, global }}>
      <View style={[styles.cover, { height: HEADER_HEIGHT }, props.contentStyle]}>
        <HookComponent Custom={hooks.BeforeDetailsComponent} forum={forum} />
        <HookComponent
          {...props}
          Default={ForumDetails}
          Custom={hooks.ForumDetailsComponent}
          textStyle={forum.coverImage || hooks.customHeaderBackground ? styles.onPicture : undefined}
          forumShortContent={shortContent(forum.shortContent, HEADER_HEIGHT < 250 ? 150 : 180)}
          ForumBottomSheetWrapper={ForumBottomSheetWrapper}
          hideShortContent={hideShortContent}
        />
        <HookComponent Custom={hooks.AfterDetailsComponent} forum={forum} />
      </View>
      {group?.id ? (
        <AssociatedObject
          subtitle={t('forums:associatedGroup')}
          name={group.name}
          uri={group.avatar_urls?.thumb || group.avatar_urls?.full}
          navigate={props.navigateToGroup}
          t={t}
          colors={colors}
          global={global}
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
