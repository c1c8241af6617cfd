/*
 * Provides the building blocks of the moderation forms: the page frame, the row for choosing a
 * destination and the carry-over switches. All three work on one form object handed in by the
 * caller and keep no choices themselves. The destination row reads the loaded candidates, opens a
 * selection screen and writes the picked id back through choose. The frame connects the header's
 * buttons to cancelling and submitting.
 */
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Header } from '@/content/composer/Header';
import type { TextKey } from '@/i18n';
import { titleTrim } from '@/lib/text';
import { navigateCommand } from '@/navigation';
import { useOnline } from '@/store/react/useOnline';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { KeyboardAwareScrollContainer } from '@/ui/forms/KeyboardAwareScrollContainer';
import { Icon } from '@/ui/icons';
import { FailedPage } from '@/ui/lists/failures';
import { useRetryOnline } from '@/ui/react/useRetryOnline';
import { correctBottomSafeArea, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { SwitchRow } from '../../SwitchRow';
import type { ModerationForm } from '../useModerationForm';

interface PageProps {
  form: ModerationForm;
  texts: Record<'submit' | 'info' | 'warning', TextKey>;
  /** Without it there is nothing to submit yet. */
  onSubmit?: () => void;
  /** Shows what is merged, split or moved. */
  card: ReactNode;
  /**
   * The inputs particular to an operation, placed between the card and the warning.
   */
  children: ReactNode;
}

/**
 * The header gets a small object in place of the real navigation, so its goBack runs form.cancel.
 * Whether onSubmit is given decides if the form counts as valid, and the optional call does
 * nothing when it is missing.
 */
export function FormPage({ form, texts, onSubmit, card, children }: PageProps) {
  const { t, global, colors } = useLook();
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <Header
        navigation={{ goBack: form.cancel }}
        cancelLabel={t('topic:cancel')}
        postLabel={t(texts.submit)}
        isFormValid={Boolean(onSubmit)}
        handleSubmit={() => onSubmit?.()}
        submitLoading={form.isLoading}
      />
      <KeyboardAwareScrollContainer
        contentContainerStyle={{ padding: GUTTER, paddingBottom: correctBottomSafeArea(bottom) }}
      >
        <Text style={global.itemAltDesc}>{t(texts.info)}</Text>
        <View style={[global.roundBox, styles.card, { backgroundColor: colors.bodyBg }]}>{card}</View>
        {children}
        <View style={styles.warning}>
          <Icon fontIconName="exclamation-triangle" weight={400} size={20} tintColor={colors.warningColor} />
          <Text style={[global.itemAltDesc, styles.wide]}>{t(texts.warning)}</Text>
        </View>
      </KeyboardAwareScrollContainer>
    </View>
  );
}

/** The title of the candidate with this id. */
export const findBuyId = (
  candidates: readonly { ID: unknown; post_title?: string }[],
  id: unknown,
  fallback = '',
): string => titleTrim(candidates.find(({ ID }) => ID === id)?.post_title) || fallback;

interface DestinationProps {
  form: ModerationForm;
  texts: Record<'destination' | 'noDestination', TextKey>;
  /**
   * Passed on as parameters of the selection screen; if left out, spreading undefined adds
   * nothing.
   */
  picker?: { title: string; from?: string };
}

export function DestinationRow({ form, texts, picker }: DestinationProps) {
  const { candidates, choices, choose } = form;
  const { destinationId } = choices;
  const online = useOnline();
  const { t, global, colors } = useLook();
  const navigation = useNavigation();
  // The page with "Retry" comes only once the network is back, too late to notice that.
  useRetryOnline(form.haveCandidatesFailed ? form.loadCandidates : undefined);
  // The returns start only here because React needs the hooks above to run in the same order on
  // every render. Loading comes first, so a retry replaces the failure page with the spinner.
  if (form.areCandidatesLoading) return <ActivityIndicator size="small" style={styles.destination} />;
  // A failure while offline falls through: without a destination the next branch tells of the
  // missing network, and with one the row stays usable.
  if (online && form.haveCandidatesFailed) return <FailedPage onRetry={form.loadCandidates} />;
  // Besides undefined, an id of 0 counts as no destination here.
  if (!destinationId) {
    const reason = online ? texts.noDestination : 'offlineToast:noInternet';
    return <Text style={[global.itemAltDesc, styles.destination]}>{t(reason)}</Text>;
  }
  // The title is looked up by strict equality, so an id of '5' doesn't match a candidate with ID
  // 5. No fallback is given, so an id that isn't among the candidates leaves the title blank.
  return (
    <DebouncedTouchable
      onPress={() => {
        // The selection screen gets this callback as a parameter, and the picked id comes back
        // through it into the form's choices.
        const selectHandler = (picked: number) => choose({ destinationId: picked });
        // Another form's choice may be open below this one.
        navigation.dispatch(
          navigateCommand({ name: 'SelectScreen', params: { ...picker, items: candidates, selectHandler } }, false),
        );
      }}
      style={[global.bottomBorder, styles.destination]}
    >
      <Text style={global.itemAltDesc}>{t(texts.destination)}</Text>
      <View style={global.row}>
        <Text style={[global.itemTitle, styles.wide]}>{findBuyId(candidates, destinationId)}</Text>
        <Icon fontIconName="angle-right" weight={400} size={22} tintColor={colors.descLightTextColor} />
      </View>
    </DebouncedTouchable>
  );
}

/**
 * The order here is the order on screen. The const assertion keeps the field names literal, so
 * TypeScript can check them against the carry-over choices.
 */
const carried = [
  ['subscribersValue', 'topic:mergeSubscribersLabel'],
  ['favoritesValue', 'topic:mergeFavoritesLabel'],
  ['tagsValue', 'topic:mergeTagsLabel'],
] as const;

/**
 * Each switch passes on the whole carryOver object with one field replaced. If only favoritesValue
 * is true and tagsValue is switched on, the spread keeps favoritesValue true and subscribersValue
 * false.
 */
export const CarryOverSwitches = ({ form: { choices, choose } }: { form: ModerationForm }) =>
  carried.map(([field, label]) => (
    <SwitchRow
      key={field}
      label={label}
      value={choices.carryOver[field]}
      onChange={(value) => choose({ carryOver: { ...choices.carryOver, [field]: value } })}
    />
  ));

/**
 * The wide style lets a text fill the space beside its icon, so long titles and warnings wrap
 * instead of pushing the icon out.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  card: { gap: 4, marginTop: 16, marginBottom: 8 },
  destination: { gap: 4, paddingVertical: 14 },
  wide: { flex: 1 },
  warning: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 20 },
});
