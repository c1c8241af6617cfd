/*
 * Opens the survey whose id is in the route: it asks for the form, then shows it, a spinner or a
 * way to retry. A form that is already in the store is shown at once, while the new request runs.
 */
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { titleTrim } from '@/lib/text';
import { getParam, type ScreenInputs } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BackHeader } from '@/ui/header/BackHeader';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { useTheme } from '@/ui/theme';
import { SurveyForm } from '../components/SurveyForm';
import { SurveyActions } from '../survey';

/** One of the site's forms. Only custom code opens it. */
export default function SurveyScreen({ navigation, route }: ScreenInputs<'SurveyScreen'>) {
  const { colors } = useTheme();
  // The forms are kept under numbers, so "12" has to become 12. A missing or unreadable id becomes
  // 0.
  const id = Number.parseInt(String(getParam('id', route)), 10) || 0;
  const { dataRequest } = useActions(SurveyActions);
  const form = useAppSelector(({ survey }) => survey.formData.data.get(id));
  const isLoading = useAppSelector(({ survey }) => survey.formData.isLoading);
  // `void` keeps the action from being returned, since React would take a returned value for the
  // effect's clean-up.
  useLayoutEffect(() => void dataRequest(id), [dataRequest, id]);

  const inItsPlace = isLoading ? <SpinnerRow /> : <FailedView onRetry={() => dataRequest(id)} />;
  // The form goes before loading and failure, so a failed refresh doesn't take away a survey that
  // is being filled in.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <BackHeader navigation={navigation} title={titleTrim(form?.title)} />
      {form ? <SurveyForm key={id} id={id} form={form} /> : inItsPlace}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
