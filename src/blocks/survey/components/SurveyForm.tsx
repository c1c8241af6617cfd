/*
 * Shows one survey as a form, sends its answers and gives thanks in its place once they are sent.
 * The questions report what changed, and the form gathers it in a ref that starts from the saved
 * draft. That same ref feeds both the draft and the submission. The request's state decides
 * whether the button is locked and whether the form or the thanks are shown.
 */
import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { SurveyRecord } from '@/api/records';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { shortContent, titleTrim } from '@/lib/text';
import { AppButton } from '@/ui/buttons';
import { KeyboardAwareScrollContainer } from '@/ui/forms/KeyboardAwareScrollContainer';
import { Icon } from '@/ui/icons';
import { useSpoken } from '@/ui/react/useSpoken';
import { correctBottomSafeArea, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { itemsOf } from '../../frame/layout';
import { SurveyActions } from '../survey';
import { SurveyQuestion, type Answers } from './SurveyQuestion';

/**
 * Must be mounted anew for another survey, as SurveyScreen does with a key: the ref below takes
 * its first value once and would otherwise carry answers over.
 */
export function SurveyForm({ id, form }: { id: number; form: SurveyRecord }) {
  const { t, global, colors } = useLook();
  const { bottom } = useSafeAreaInsets();
  const kept = useDraft<Answers>(`survey ${id}`);
  // A ref, since the controls hold what they show themselves and typing needn't redraw the whole
  // form. It is a copy, so that assigning to it leaves the draft object alone.
  const answers = useRef<Answers>({ ...kept.draft });
  const { send, ...sending } = useFormRequest(
    ['SURVEY_ENTRY_REQUEST_SUCCESS'],
    ['SURVEY_ENTRY_REQUEST_FAILURE'],
    () => {},
    { errorTitle: t('home:somethingWrong'), errorText: t('survey:errorMessage') },
  );
  // The whole of `sending` also goes to the draft below, so the request has to be set up first. A
  // draft whose answers are all empty strings counts as none and is given as undefined.
  const { isSending, isSent } = sending;
  useFormDraft(
    kept,
    () => (Object.values(answers.current).some(Boolean) ? { ...answers.current } : undefined),
    sending,
  );

  const thanks = t('survey:successMessage', { title: titleTrim(form.title) });
  useSpoken(isSent ? thanks : undefined);

  // This return has to stay below all the hooks, or their number would change between draws once
  // the survey is sent.
  if (isSent) {
    return (
      <View role="alert" style={styles.done}>
        <Icon fontIconName="check" weight={400} size={56} tintColor={colors.primaryColor} rtlStyleFix="handled" />
        <Text style={[global.itemTitle, styles.message]}>{thanks}</Text>
      </View>
    );
  }
  // The button copies the answers at the moment of the press. `form_id` is put in last, so no
  // answer can replace it.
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
          <SurveyQuestion
            key={field.id}
            field={field}
            start={kept.draft}
            onChange={(given) => Object.assign(answers.current, given)}
          />
        ))}
      <AppButton
        label={t('survey:submit')}
        debounce={500}
        loading={isSending}
        disabled={isSending}
        onPress={() => send(SurveyActions.entryRequest(id, { ...answers.current, form_id: id }))}
      />
    </KeyboardAwareScrollContainer>
  );
}

const styles = StyleSheet.create({
  description: { marginBottom: 24 },
  done: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 2 * GUTTER },
  message: { textAlign: 'center' },
});
