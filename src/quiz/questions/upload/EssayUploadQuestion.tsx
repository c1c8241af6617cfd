/*
 * Shows the file chosen as an essay answer and lets the user pick another one. The component sends
 * nothing itself: a pick stores only `selectedDocument`, and the uploader, which works on the same
 * answer, writes back `uploadResult` or `uploadError`. What the box displays is derived from these
 * three fields on each render.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { pickFile } from '@/content/composer/attachments/pickers';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTranslation, type Translate } from '@/i18n';
import { ErrorText } from '@/ui/labels/ErrorText';
import { useTheme, type ThemeColors } from '@/ui/theme';
import { fileToUpload } from '../../answers/states';
import { outline } from '../choiceLook';
import type { QuestionProps } from '../types';
import { useAnswer } from '../useAnswer';
import { UploadFileButton, type UploadFileButtonProps } from './UploadFileButton';

interface BoxProps extends UploadFileButtonProps {
  styles: Record<'container' | 'innerContainer', StyleProp<ViewStyle>> &
    Record<'errorText' | 'title', StyleProp<TextStyle>>;
  error?: string;
  t: Translate;
  colors: ThemeColors;
}

/**
 * Keeps what the box itself draws and passes the rest on to the button, so a new button prop needs
 * no change here.
 */
const UploadBox = ({ styles, error, t, colors, ...button }: BoxProps) => (
  <View style={styles.container}>
    <View style={styles.innerContainer}>
      {!!error && <ErrorText style={styles.errorText}>{error}</ErrorText>}
      <Text style={styles.title}>{t('quiz:uploadFile')}</Text>
      <UploadFileButton {...button} tintColor={colors.secondaryButtonColor} />
    </View>
  </View>
);

/**
 * Shown once `uploadResult` exists; until then the icon is an empty string, which the button
 * skips.
 */
const check = { fontIconName: 'check', weight: 100 } as const;

/** An essay that is handed in as a file. `EssayUploader` sends it to the site at once, and the answer is its link. */
export function EssayUploadQuestion(props: QuestionProps) {
  const { t } = useTranslation();
  const { global, colors } = useTheme();
  const [answer, changeAnswer] = useAnswer(props);
  const { selectedDocument, uploadResult, uploadError } = answer;

  // Coming back to a file whose upload failed tries it again.
  useEffect(
    () => changeAnswer((now) => (now.uploadError ? { selectedDocument: now.selectedDocument } : now)),
    [changeAnswer],
  );

  const onPress = () =>
    pickFile({
      t,
      allowMultiSelection: false,
      // Replaces the whole answer instead of merging into it, so no result or error of an earlier
      // file stays beside the new one. On a locked question `changeAnswer` ignores the pick.
      handleDocSelection: ({ uri, type, name }) => changeAnswer(() => ({ selectedDocument: { uri, type, name } })),
    });

  // The uploader decides by the same function, but also waits for a network, so offline the
  // spinner can turn before anything is sent.
  const uploading = !!fileToUpload(answer);
  return (
    <HookComponent
      Default={UploadBox}
      Custom={getExternalCodeSetup().quizAnswersApi.QuestionEssayComponent}
      styles={{
        container: [global.courseRoundBox, outline],
        innerContainer: looks.inner,
        errorText: [global.text, looks.text, looks.error],
        title: [global.text, looks.text],
      }}
      error={uploadError}
      showLoading={uploading}
      showIcon={!uploading}
      icon={uploadResult ? check : ''}
      title={selectedDocument?.name || t('quiz:uploadFileButton')}
      {...{ t, global, colors, onPress }}
    />
  );
}

const looks = StyleSheet.create({
  inner: { alignItems: 'center', gap: 16, paddingHorizontal: 20, paddingVertical: 32 },
  text: { textAlign: 'center' },
  error: { color: '#B3261E' },
});
