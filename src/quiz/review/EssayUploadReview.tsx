/*
 * Shows a fixed line saying that the essay was uploaded, or the external component in its place.
 * The answer record is not read, so neither its content nor a verdict appears here.
 */
import { Text, type StyleProp, type TextStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { FontWeights } from '@/ui/theme';
import type { ReviewProps } from './types';

const Uploaded = ({ styles, t }: Pick<ReviewProps, 't'> & { styles: { text: StyleProp<TextStyle> } }) => (
  <Text style={styles.text}>{t('quiz:essayUploaded')}</Text>
);

export const EssayUploadReview = ({ global, t }: ReviewProps) => (
  <HookComponent
    Default={Uploaded}
    Custom={getExternalCodeSetup().quizReviewApi.QuestionEssayComponent}
    {...{ global, t }}
    styles={{ text: [global.text, { fontWeight: FontWeights.semiBold }] }}
  />
);
