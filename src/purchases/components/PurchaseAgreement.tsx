/*
 * Builds one sentence with links to the terms and the privacy policy, and holds the state of the
 * two sheets that they open. Terms can be an app page, shown in `TermsSheet`, or a web address,
 * shown in the web sheet that the privacy policy also uses. The app page wins if both are set.
 */
import { lazy, Suspense, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { getIapSettings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { WebViewBottomSheet } from '@/ui/modals/WebViewBottomSheet';
import { useLook } from '@/ui/theme/look';

/**
 * Loaded at the first opening. The `Suspense` around it has no fallback, so nothing shows until
 * then.
 */
const TermsSheet = lazy(() => import('./TermsSheet'));

/** The terms and the privacy policy that a buyer agrees to, each of which opens in a sheet. */
export function PurchaseAgreement({ color }: { color?: string }) {
  const { t, global } = useLook();
  const termsPageId = useAppSelector((state) => getIapSettings(state).terms_page_id);
  const termsUrl = useAppSelector(({ settings }) => settings.termsOfService?.link);
  const privacyUrl = useAppSelector(({ settings }) => settings.privacyPolicy?.link);
  const [isTermsOpen, setIsTermsOpen] = useState(false);
  // Closing only turns `visible` off and keeps title and address, so the sheet stays mounted with
  // its page. It is undefined until a web link is first pressed.
  const [web, setWeb] = useState<{ title: string; url?: string; visible: boolean }>();

  // The id may be a text or a number: `'12'` counts as a page, while `'0'`, a missing id or a text
  // that is no number does not.
  const hasOwnTerms = Boolean(Number(termsPageId));
  const hasTerms = hasOwnTerms || Boolean(termsUrl);
  if (!hasTerms && !privacyUrl) return null;

  // Passing undefined for `open` picks the default, which is how terms without an app page end up
  // in the web sheet.
  const link = (title: string, url: string | undefined, open = () => setWeb({ title, url, visible: true })) => (
    <Text accessibilityRole="link" onPress={open} style={styles.link}>
      {title}
    </Text>
  );
  const termsTitle = t('inAppPurchases:termsAgreementsLink');
  return (
    <>
      <Text style={[global.text, styles.text, { color }]}>
        {t('inAppPurchases:termsAgreementsHeader')}
        {hasTerms && link(termsTitle, termsUrl, hasOwnTerms ? () => setIsTermsOpen(true) : undefined)}
        {hasTerms && privacyUrl ? t('inAppPurchases:andAgreementsLink') : null}
        {privacyUrl ? link(t('inAppPurchases:privacyAgreementsLink'), privacyUrl) : null}
      </Text>
      {web && (
        <WebViewBottomSheet
          visible={web.visible}
          page={web}
          topOffset={60}
          closeCallback={() => setWeb({ ...web, visible: false })}
        />
      )}
      {isTermsOpen && termsPageId ? (
        <Suspense>
          <TermsSheet pageId={termsPageId} title={termsTitle} onClosed={() => setIsTermsOpen(false)} />
        </Suspense>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  text: { marginVertical: 8, fontSize: 13, lineHeight: 22 },
  link: { textDecorationLine: 'underline' },
});
