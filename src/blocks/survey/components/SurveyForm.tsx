import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';
import type { SurveyRecord } from '@/api/records';
import { shortContent, titleTrim } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppButton } from '@/ui/buttons';
import { KeyboardAwareScrollContainer } from '@/ui/forms/KeyboardAwareScrollContainer';
import { Icon } from '@/ui/icons';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { useWhen } from '@/ui/react/useWhen';
import { correctBottomSafeArea, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { itemsOf } from '../../frame/layout';
import { SurveyActions } from '../survey';
import { SurveyQuestion } from './SurveyQuestion';

export function SurveyForm({ id, form }: { id: number; form: SurveyRecord }) {
  const { t, global, colors } = useLook();
  const { bottom } = useSafeAreaInsets();
  const dispatch = useDispatch();
  const answers = useRef<Record<string, string>>({});

  // Until this form is sent, the store tells of an earlier submission.
  const [isSent, setSent] = useState(false);
  const { isLoading, data, error } = useAppSelector(({ survey }) => survey.entries);
  useWhen(error, () => isSent && AppAlert.alert(t('home:somethingWrong'), t('survey:errorMessage')));

  const submit = () => {
    dispatch(SurveyActions.entryRequest(id, { ...answers.current, form_id: id }));
    setSent(true);
  };

  if (isSent && data) {
    return (
      <View role="alert" style={styles.done}>
        <Icon fontIconName="check" weight={400} size={56} tintColor={colors.primaryColor} rtlStyleFix="handled" />
        <Text style={[global.itemTitle, styles.message]}>
          {t('survey:successMessage', { title: titleTrim(form.title) })}
        </Text>
      </View>
    );
  }
  return (
    <KeyboardAwareScrollContainer
      contentContainerStyle={{ padding: GUTTER, paddingBottom: GUTTER + correctBottomSafeArea(bottom) }}
    >
      {Boolean(form.description) && (
        <Text style={[global.desc, styles.description]}>{shortContent(form.description)}</Text>
      )}
      {itemsOf(form.fields)
        .filter(Boolean)
        .map((field) => (
          <SurveyQuestion key={field.id} field={field} onChange={(given) => Object.assign(answers.current, given)} />
        ))}
      <AppButton
        label={t('survey:submit')}
        debounce={500}
        loading={isSent && isLoading}
        disabled={isSent && isLoading}
        onPress={submit}
      />
    </KeyboardAwareScrollContainer>
  );
}

const styles = StyleSheet.create({
  description: { marginBottom: 24 },
  done: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 2 * GUTTER },
  message: { textAlign: 'center' },
});
