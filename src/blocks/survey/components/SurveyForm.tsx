import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';
import type { SurveyRecord } from '@/api/records';
import { shortContent, titleTrim } from '@/lib/text';
import { follow, followLate } from '@/store/effects';
import { AppButton } from '@/ui/buttons';
import { KeyboardAwareScrollContainer } from '@/ui/forms/KeyboardAwareScrollContainer';
import { Icon } from '@/ui/icons';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { useSpoken } from '@/ui/react/useSpoken';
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

  const [status, setStatus] = useState<'sending' | 'sent' | 'failed'>();
  useWhen(status === 'failed', () => AppAlert.alert(t('home:somethingWrong'), t('survey:errorMessage')));

  const thanks = t('survey:successMessage', { title: titleTrim(form.title) });
  useSpoken(status === 'sent' ? thanks : undefined);

  const submit = async () => {
    const send = () => dispatch(SurveyActions.entryRequest(id, { ...answers.current, form_id: id }));
    const outcome = follow(send, 'SURVEY_ENTRY_REQUEST_SUCCESS');
    if (!outcome) {
      setStatus(undefined);
      return followLate(
        ({ type }) => setStatus(type === 'SURVEY_ENTRY_REQUEST_SUCCESS' ? 'sent' : 'failed'),
        ['SURVEY_ENTRY_REQUEST_SUCCESS', 'SURVEY_ENTRY_REQUEST_FAILURE'],
      );
    }
    setStatus('sending');
    setStatus((await outcome) ? 'sent' : 'failed');
  };

  if (status === 'sent') {
    return (
      <View role="alert" style={styles.done}>
        <Icon fontIconName="check" weight={400} size={56} tintColor={colors.primaryColor} rtlStyleFix="handled" />
        <Text style={[global.itemTitle, styles.message]}>{thanks}</Text>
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
        loading={status === 'sending'}
        disabled={status === 'sending'}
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
