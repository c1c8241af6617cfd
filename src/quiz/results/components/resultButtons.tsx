/*
 * Supplies the buttons of the quiz results: take the quiz again, view the details, open the
 * certificate and continue the lesson. They keep no state; what happens on a press and whether a
 * download is running come in as props. The certificate button reports the progress of its
 * download back through callbacks, and the caller returns it as `downloading`.
 */
import { GuestAuthWrapper } from '@/auth/guest/GuestAuthWrapper';
import { isColorDark } from '@/lib/colors';
import { AppButton } from '@/ui/buttons';
import { ScreenButtonFooter } from '@/ui/buttons/ScreenButtonFooter';
import { previewDocument } from '@/ui/sharing/previewDocument';
import { useTheme } from '@/ui/theme';
import type { Look } from '@/ui/theme/look';
import { PrimaryButton } from '@/ui/widgets/PrimaryButton';
import type { ResultPartProps } from '../types';
import type { Styled } from './resultStyles';

type RestartProps = ResultPartProps & Styled & { onAgainClick: () => unknown };

export const RestartQuizButton = ({ quizVM, styles, global, onAgainClick, t }: RestartProps) =>
  quizVM.btnRestartQuizHidden ? null : (
    <AppButton
      label={t('quiz:takeAgain')}
      onPress={onAgainClick}
      style={styles.button}
      labelStyle={global.quizTakeAgainButtonLabel}
    />
  );

type DetailsProps = Required<Look> & Styled & { onDetailsClick: () => unknown };

/**
 * `styles.button` comes last, so its full width wins over any width in the theme's button style.
 */
export const ViewDetailsQuizButton = ({ global, styles, t, onDetailsClick }: DetailsProps) => (
  <AppButton
    isSecondary
    label={t('quiz:viewDetails')}
    onPress={onDetailsClick}
    style={[global.quizResultButton, styles.button]}
    labelStyle={global.quizResultButtonLabel}
  />
);

/**
 * The first callback is told when the preview begins, the second when it ends, whether done or
 * failed. Without the call on failure, `downloading` would stay set and the button would remain
 * disabled.
 */
interface CertificateProps extends Pick<ResultPartProps, 'result' | 't'>, Styled {
  setIsDownloadingState: () => void;
  setIsNotDownloadingState: () => void;
  downloading: boolean;
  token: string | undefined;
}

/**
 * `told` gathers the two callbacks that are left after the named props.
 */
export function ViewCertificateButton({ result, styles, t, downloading, token, ...told }: CertificateProps) {
  const { colors } = useTheme();
  // A result without a certificate falls back to an empty object, so reading the link gives
  // undefined and the button is left out.
  const { link, filename } = result.certificate ?? {};
  if (!link) return null;
  // An empty file name is replaced as well as a missing one, since the fallback uses `||`.
  const preview = () =>
    previewDocument({
      url: link,
      localName: filename || 'certificate.pdf',
      token,
      t,
      beginCallback: told.setIsDownloadingState,
      doneCallback: told.setIsNotDownloadingState,
      failCallback: told.setIsNotDownloadingState,
    });
  return (
    <PrimaryButton
      title={t('quiz:viewCertificate')}
      onPress={preview}
      loading={downloading}
      disabled={downloading}
      spinnerColor={colors.textColor}
      style={[styles.viewButton, { borderColor: colors.borderColor }]}
      labelStyle={[styles.labelStyle, { color: colors.textColor }]}
    />
  );
}

interface CompleteProps extends Required<Look> {
  showContinue: boolean;
  onCompleteButtonClick?: () => unknown;
}

/**
 * The button colour follows the background here: black when it is dark, white otherwise. It is set
 * on a copy, so the theme's shared `colors` keep their own value. Without a click handler a press
 * does nothing.
 */
export const QuizCompleteButton = ({ showContinue, global, colors, onCompleteButtonClick, t }: CompleteProps) => (
  <GuestAuthWrapper actionOnGuestLogin="hide">
    {showContinue ? (
      <ScreenButtonFooter
        label={t('lesson:continueLessonOnQuizComplete')}
        onPress={() => onCompleteButtonClick?.()}
        global={global}
        colors={{ ...colors, primaryButtonColor: isColorDark(colors.bodyFrontBg) ? '#000000' : '#ffffff' }}
      />
    ) : null}
  </GuestAuthWrapper>
);
