/*
 * Builds the styles of the settings pages, the menus and the invitations. Its texts come from
 * three sources: text for running text, menu for entries that follow the menu slot, and
 * makeTextStyle where only the family or a few values of a slot are wanted. Which of them is used
 * decides which scale a text follows.
 */
import { StyleSheet } from 'react-native';
import { GUTTER } from '../constants';
import { centred, inRow, type Ink } from './ink';

/** Settings, the More menu and invitations by e-mail. */
export const settings = ({
  colors,
  text,
  heading,
  menu,
  makeTextStyle,
  typography,
  weights,
  lineHeight,
  borderAround,
  borderBelow,
}: Ink) => {
  // One fragment for both kinds of rows, so their titles start at the same distance: 29 for the
  // icon and 14 beside it.
  const icon = { ...centred, width: 29, height: 29, marginRight: 14 } as const;
  // Only values are taken from these slots. Styles built from them below name no slot to
  // makeTextStyle, so they follow the body text scale.
  const { appMenus, appTabBar } = typography;

  // The tab label takes the slot's size and colour if they are set, else 10 and the text colour.
  // With a body text scale of 110, that 10 becomes 11. Titles made by menu give their own size and
  // colour, which go before those of the slot, but keep its family and its scale.
  return StyleSheet.create({
    settingsPage: { flex: 1, backgroundColor: colors.bodyBg },
    settingsSeparator: { height: 20, backgroundColor: colors.bodyBg },
    settingsItemIcon: icon,
    moreItemIcon: icon,
    settingsItemTitle: menu({ size: 17, color: colors.textColor }),
    settingsTitleInfo: menu({ size: 16, color: colors.descLightTextColor }),
    logout: { ...centred, minHeight: 50, backgroundColor: colors.bodyFrontBg },
    logoutInner: text(16, colors.warningColor),
    moreName: makeTextStyle({ family: appMenus.family, size: 19, weight: weights.semiBold, color: colors.textColor }),
    menuLabelStyle: makeTextStyle({
      family: appTabBar.family,
      size: appTabBar.size ?? 10,
      color: appTabBar.color ?? colors.textColor,
    }),
    tabBarText: text(10),
    tabLinksContainer: { borderRadius: 12, overflow: 'hidden', backgroundColor: colors.bodyFrontBg },
    settingsFormContainer: { padding: GUTTER, backgroundColor: colors.bodyFrontBg },
    settingsFormLoader: { ...centred, flex: 1 },
    settingsFormErrorText: text(14, colors.warningColor),
    settingsFormInfoContainer: { ...inRow, padding: 14, borderRadius: 12, ...borderAround },
    privacySettingsHeader: heading(22, 'bold'),
    privacySettingsItemText: text(16),
    drawerMeta: { ...text(11, colors.descLightTextColor), lineHeight: lineHeight(1.45, 11) },
    sideMenuHeader: { ...inRow, padding: GUTTER, ...borderBelow },
    emailInvitesRevokeButtonText: heading(14, 'semiBold', colors.warningColor),
    emailInvitesHeader: heading(20, 'bold'),
    inviteLinkLabel: text(14, colors.descTextColor),
  });
};
