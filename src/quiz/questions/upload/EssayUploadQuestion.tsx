import { useEffect, useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { getApi, type LocalFile } from '@/api';
import { pickFile } from '@/content/composer/attachments/pickers';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTranslation, type Translate } from '@/i18n';
import { getErrorMessage } from '@/store/effects/errors';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useTheme, type ThemeColors } from '@/ui/theme';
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

const UploadBox = ({ styles, error, t, colors, ...button }: BoxProps) => (
  <View style={styles.container}>
    <View style={styles.innerContainer}>
      {!!error && (
        <Text role="alert" style={styles.errorText}>
          {error}
        </Text>
      )}
      <Text style={styles.title}>{t('quiz:uploadFile')}</Text>
      <UploadFileButton {...button} tintColor={colors.secondaryButtonColor} />
    </View>
  </View>
);

const check = { fontIconName: 'check', weight: 100 } as const;

/** An essay that is handed in as a file. The file goes to the site at once, and the answer is its link. */
export function EssayUploadQuestion(props: QuestionProps) {
  const { id, quizId = '' } = props.object;
  const { t } = useTranslation();
  const { global, colors } = useTheme();
  const server_url = useAppSelector(({ config }) => config.server_url);
  const [{ selectedDocument, uploadResult }, changeAnswer] = useAnswer(props);
  const [failure, setFailure] = useState<{ file: LocalFile; message?: string }>();

  const hasFailed = !!failure && failure.file === selectedDocument;
  // Also a file whose upload was cut off when its card closed.
  const waiting = uploadResult || hasFailed ? undefined : selectedDocument;
  useEffect(() => {
    if (!waiting) return undefined;
    let isWanted = true;
    const request = getApi({ server_url }).uploadQuestionFile(waiting, quizId, id);
    request.promise.then(
      ({ data }) => {
        if (!isWanted) return;
        if (data.filelink) changeAnswer(() => ({ uploadResult: data, selectedDocument: waiting }));
        else setFailure({ file: waiting });
      },
      (error: unknown) => isWanted && setFailure({ file: waiting, message: getErrorMessage(error) }),
    );
    return () => {
      isWanted = false;
      request.cancel();
    };
  }, [waiting, server_url, quizId, id, changeAnswer]);

  const onPress = () =>
    pickFile({
      t,
      allowMultiSelection: false,
      handleDocSelection: ({ uri, type, name }) => changeAnswer(() => ({ selectedDocument: { uri, type, name } })),
    });

  const uploading = !!waiting;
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
      error={hasFailed ? failure.message || t('quiz:somethingWrong') : undefined}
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
