/*
 * Gives a form the site's two legal pages, a handler for their links and the sheet that shows
 * them. A pressed link either moves on to a screen of its own, when the login is itself a sheet,
 * or stores the page and opens the sheet over the form. The form has to render `agreementModal`,
 * as the handler opens it through a ref.
 */
import { useRef, useState } from 'react';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useModalBg, type SheetControls } from '@/ui/modals';
import { UserAgreementModal } from './UserAgreementModal';
import type { LegalPageName } from './UserAgreementText';

interface ShownPage {
  name: LegalPageName;
  content?: string;
}

/** The site's legal pages, and how a form shows one: over itself, or as a next page in the login's sheet. */
export const useUserAgreement = (navigation: ScreenInputs['navigation']) => {
  const { t, config, authModal } = useScreenProps(['t', 'config', 'authModal']);
  const termsOfService = useAppSelector(({ settings }) => settings.termsOfService);
  const privacyPolicy = useAppSelector(({ settings }) => settings.privacyPolicy);
  const pages = { termsOfService, privacyPolicy };
  const [shown, setShown] = useState<ShownPage>();
  const modal = useRef<SheetControls>(null);
  const { cardModalBgState, openCardModalBg, closeCardModalBg } = useModalBg();

  const handleUserAgreementLinkPress = (name: LegalPageName, content?: string) => {
    // Only the link is passed on here; `content` is left unused.
    if (authModal) return navigation.navigate('UserAgreementScreen', { url: pages[name]?.link });
    setShown({ name, content });
    openCardModalBg();
    modal.current?.open();
  };
  const modalProps = {
    config,
    modalHeader: shown && t(`common:${shown.name}`),
    // Closing takes steps: this asks the sheet to close, `onClose` takes the background back, and
    // only `onClosed` forgets the page. Forgetting it sooner would empty the sheet while it is
    // still in sight.
    hideModal: () => modal.current?.close(),
    onClose: closeCardModalBg,
    onClosed: () => setShown(undefined),
  };
  return {
    ...pages,
    handleUserAgreementLinkPress,
    modalState: cardModalBgState,
    /** For a customer's own window. */
    ownModalProps: { ...modalProps, refModal: modal, modalContent: shown?.content },
    agreementModal: (
      <UserAgreementModal
        {...modalProps}
        ref={modal}
        modalContent={shown && { content: shown.content, uri: pages[shown.name]?.link }}
      />
    ),
  };
};
