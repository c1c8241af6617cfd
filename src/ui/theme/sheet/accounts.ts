/*
 * Turns one set of colours and text makers into the style sheet for the account screens. Shapes
 * and texts that several entries need are made once as constants, then reused whole or spread with
 * changes. Each call builds a new sheet, so other colours need another call.
 */
import { StyleSheet } from 'react-native';
import { centred, type Ink } from './ink';

/** Login, sign-up, restricted access, viewing as another member and choosing a site. */
export const accounts = ({ colors, text, heading }: Ink) => {
  // Holds no colour: each button that spreads it adds its own background. The height is a minimum,
  // so a larger label makes the button grow.
  const button = { minHeight: 46, paddingVertical: 3, borderRadius: 12, ...centred } as const;
  const viewingAs = text(15);
  const viewedMember = text(15, colors.textColor, 'semiBold');
  // Without `as const`, textAlign would widen to string, which the sheet's types refuse. The steps
  // entry spreads this and then sets 'left', which wins because it comes later.
  const instructions = { ...text(15, colors.authTextColor), textAlign: 'center' } as const;

  return StyleSheet.create({
    authHeader: { ...centred, paddingVertical: 24 },
    logo: { width: 180, height: 80, alignSelf: 'center' },
    authButtonContainer: { ...button, backgroundColor: colors.authButtonBgColor },
    authButtonLabel: text(16, colors.authButtonTextColor, 'semiBold'),
    regButtonContainer: { ...button, backgroundColor: colors.regButtonBgColor },
    regButtonLabel: text(16, colors.regButtonTextColor, 'semiBold'),
    twitterLoginButton: {},
    facebookLoginButton: {},
    googleLoginButton: {},
    appleLoginButton: {},
    signUpTitle: text(28, colors.regTextColor, 'bold'),
    resetPasswordInputLabel: { ...text(14, colors.secondaryButtonColor), marginBottom: 7 },
    resetPasswordInstructions: instructions,
    resetPasswordInstructionsSteps: { ...instructions, textAlign: 'left' },
    accessDeniedHeader: { ...heading(22, 'bold'), textAlign: 'center' },
    accessDeniedText: { ...text(16, colors.descTextColor), textAlign: 'center' },
    viewAsRestoreHeaderTitle: viewingAs,
    viewAsRestoreHeaderUser: viewedMember,
    viewAsRestoreTitle: viewingAs,
    viewAsRestoreUser: viewedMember,
    viewAsSwitchButton: { ...button, paddingHorizontal: 16, backgroundColor: colors.secondaryButtonBg },
    viewAsSwitchButtonLabel: text(15, colors.secondaryButtonColor, 'semiBold'),
    sitesTitle: text(20, colors.textColor, 'bold'),
    siteTitle: text(17, colors.textColor, 'semiBold'),
    developmentSessionTitle: heading(16, 'bold'),
  });
};
