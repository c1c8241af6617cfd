/*
 * Builds the sentence that names the site's legal pages as links, either as a plain centred line
 * or as a panel with a checkbox. It keeps no state: the parent holds the tick and decides what a
 * pressed link opens. Pages without content are left out, and with none left nothing is rendered.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import type { Translate } from '@/i18n';
import { Check } from '@/ui/buttons';
import type { GlobalStyles, ThemeColors } from '@/ui/theme';
import { getAuthFormTheme, getRegFormTheme } from '@/ui/forms';

/** A page of the site, of which the text is shown as it stands. */
export interface LegalPage {
  content?: { rendered?: string };
  link?: string;
  [field: string]: unknown;
}

/**
 * The order here is the order in the sentence. Each name is also a prop of `UserAgreementText` and
 * a key under `signup:`, so a new page needs all three.
 */
export const legalPages = ['termsOfService', 'privacyPolicy'] as const;
export type LegalPageName = (typeof legalPages)[number];

export interface UserAgreementTextProps {
  /** On the sign-up form, which has colours of its own. */
  register?: boolean;
  t: Translate;
  termsOfService: LegalPage | null;
  privacyPolicy: LegalPage | null;
  global: GlobalStyles;
  colors: ThemeColors;
  /**
   * `html` is undefined where the page has content but no rendered text; such a page is still
   * listed.
   */
  onPress: (page: LegalPageName, html: string | undefined) => void;
  withCheckbox?: boolean;
  agreementChecked?: boolean;
  /**
   * Gets the new value, not the old one: a press on an empty box passes true. The box changes only
   * once the parent hands `agreementChecked` back.
   */
  onAgreementChecked?: (isChecked: boolean) => void;
  style?: StyleProp<ViewStyle>;
}

/** What somebody agrees to by going on, or by ticking the box. */
export const UserAgreementText = (props: UserAgreementTextProps) => {
  const { t, global, colors, withCheckbox, agreementChecked = false, onAgreementChecked } = props;
  // A page that is null or has no content drops out here. With the privacy policy alone, its index
  // is 0, so no "and" is put before it.
  const pages = legalPages.filter((name) => props[name]?.content);
  if (pages.length === 0) return null;

  const theme = (props.register ? getRegFormTheme : getAuthFormTheme)(colors);
  // With a checkbox the text stands on the panel's own background and takes the form's text
  // colour; without one it takes the label colour.
  const color = withCheckbox ? theme.textColor : theme.labelColor;
  const line = (
    <Text style={[global.text, { color }, withCheckbox ? styles.beside : styles.centred]}>
      {withCheckbox && t('signup:agreementStartingTextWithCheckbox')}
      {!withCheckbox && props.register && t('signup:agreementStartingText')}
      {pages.map((name, at) => (
        <Text key={name}>
          {at > 0 && t('signup:and')}
          <Text role="link" style={styles.link} onPress={() => props.onPress(name, props[name]?.content?.rendered)}>
            {t(`signup:${name}`)}
          </Text>
        </Text>
      ))}
      {withCheckbox && t('signup:agreementEndingText')}
    </Text>
  );
  // `style` belongs to the panel, so the plain line ignores it.
  if (!withCheckbox) return line;
  return (
    <View style={[styles.panel, { backgroundColor: theme.backgroundColor }, props.style]}>
      {line}
      <Check
        accessibilityLabel={t('login:user_agreement_title')}
        isChecked={agreementChecked}
        tintColor={theme.tint}
        inactiveTint={theme.inactiveTint}
        onPress={() => onAgreementChecked?.(!agreementChecked)}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  link: { fontWeight: 'bold' },
  centred: { marginTop: 16, paddingVertical: 12, textAlign: 'center' },
  beside: { flex: 1, marginEnd: 12 },
  panel: {
    flexDirection: 'row',
    alignItems: 'center',
    marginBottom: 15,
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderRadius: 10,
  },
});
