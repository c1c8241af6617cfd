/*
 * Draws a header as part of the cover, for web pages, posts and courses that have a title, and
 * nothing for other kinds. The kind of page, the teaser and the place in the tabs together decide
 * whether it shows and what is in it. A web page always keeps its title, an article only when no
 * teaser leaves its own in view.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { backArrow } from '@/ui/buttons/backButton';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { isMainNavigator } from '@/ui/tabBar';
import { NAV_HEIGHT, useTheme } from '@/ui/theme';
import type { ScreenInputs } from '../screens/screenOptions';
import { PAGES } from './access';

export interface HeaderProps {
  /** One of `PAGES`. */
  pageType: string;
  screenTitle?: string;
  /**
   * Called only when the header is drawn, and always with `fixAlignRight` false.
   */
  renderHeaderRight?: (inputs: { fixAlignRight: boolean }) => ReactNode;
}

interface Props extends HeaderProps, ScreenInputs {
  hasTeaser: boolean;
}

/** Covers the header of pages that have one of their own, so that only what is of use stays in it. */
export const RestrictionHeader = ({ pageType, screenTitle, renderHeaderRight, hasTeaser, ...inputs }: Props) => {
  const { global, colors } = useTheme();
  const { navigation, route } = inputs;
  const isInMain = isMainNavigator(route);
  const isWebPage = pageType === PAGES.page;
  const isArticle = pageType === PAGES.post || pageType === PAGES.course;
  // A post with a teaser gets no header on a tab's first screen, but does get one, without the
  // title, on a screen opened above it.
  const isShown = isWebPage || (isArticle && !(hasTeaser && isInMain));
  // A missing or empty title leaves out the whole header, the back arrow included.
  if (!isShown || !screenTitle) return null;

  const back = { navigation, colors, headerColor: colors.headerIconColor, delay: true };
  return (
    <FakeHeader
      headerBgColor={colors.headerBg}
      style={[styles.header, { borderColor: colors.borderColor }, isWebPage && styles.ofWebPage]}
      headerLeft={!isInMain && backArrow(back)}
      headerTitle={
        (isWebPage || !hasTeaser) && (
          <Text role="heading" numberOfLines={1} style={global.appHeaderTitle}>
            {screenTitle}
          </Text>
        )
      }
      headerRight={renderHeaderRight?.({ fixAlignRight: false })}
    />
  );
};

const styles = StyleSheet.create({
  header: { borderBottomWidth: StyleSheet.hairlineWidth },
  ofWebPage: { height: NAV_HEIGHT + 5 },
});
