/*
 * Draws a member's profile fields as a scrolling list of titled sections, with one or more cards
 * in each. Groups are read from the store, passed through the viewProfileFieldSets hook, split
 * into cards by cardsOf, and dropped if no card is left. Titles, rows and values are each given to
 * HookComponent with a default and a custom component, so the props handed over there are also
 * what custom code works with. The only action dispatched from here is the retry after a failed
 * load.
 */
import type { ComponentType, ReactNode } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import type { ScrollViewProps, StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';
import type { ProfileFieldGroup as Group, ProfileField } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Id } from '@/lib/id';
import { encodeEnt } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FailedPage } from '@/ui/lists/failures';
import { useFormatDate } from '@/ui/react/useFormatDate';
import { correctBottomSafeArea, GUTTER, useTheme, type GlobalStyles, type ThemeColors } from '@/ui/theme';
import { xProfileActions } from '../actions';
import { getXProfileInfo, isFetchingXProfileInfo, userKey } from '../selectors';
import { viewRepeaterFields } from '../sets/repeaters';
import { ProfileItemValue, type AttemptDeepLink } from './ProfileItemValue';

/** The fields of each of a group's cards. Social networks are shown as icons elsewhere. */
const cardsOf = (group: Group): ProfileField[][] => {
  // A repeater group can give several cards, one list of fields for each. Any other group gives
  // one card or none, so callers can treat both alike.
  if (group.repeater_enabled) return viewRepeaterFields(group);
  // A field counts as filled by its rendered value, so one with an empty rendered value is left
  // out even if it has a raw one.
  const filled = group.fields?.filter(({ type, data }) => data?.value?.rendered && type !== 'socialnetworks');
  return filled?.length ? [filled] : [];
};

interface TitleProps {
  group: Group;
  styles: { container: StyleProp<ViewStyle>; text: StyleProp<TextStyle> };
}

const GroupFieldsTitle = ({ group, styles: { container, text } }: TitleProps) => (
  <View style={container}>
    <Text role="heading" style={text}>
      {encodeEnt(group.name ?? '')}
    </Text>
  </View>
);

interface ItemProps {
  field: ProfileField;
  isLast: boolean;
  global: GlobalStyles;
  colors: ThemeColors;
  formatDateFunc: ReturnType<typeof useFormatDate>;
  attemptDeepLink: AttemptDeepLink;
}

/**
 * The rest object `tools` also catches firstItem and styles, which this default row doesn't use.
 * ProfileItemValue is passed on as a prop too, so that a custom value component can fall back on
 * it for the types it leaves alone.
 */
const ProfileItem = ({ field: { name = '', data, type, options }, isLast, global, ...tools }: ItemProps) => (
  <View style={[styles.item, !isLast && [styles.divided, { borderBottomColor: tools.colors.borderColor }]]}>
    <Text style={global.xProfileItemTitle}>{encodeEnt(name)}</Text>
    <HookComponent
      Default={ProfileItemValue}
      Custom={getExternalCodeSetup().profileScreenHooksApi.ProfileItemValue}
      {...{ global, data, type, options, ProfileItemValue }}
      formatDateFunc={tools.formatDateFunc}
      attemptDeepLink={tools.attemptDeepLink}
    />
  </View>
);

/**
 * Of the ScrollView's props only these two are accepted. contentContainerStyle is applied after
 * the computed bottom padding, so a paddingBottom in it wins.
 */
export interface ViewXprofileProps extends Pick<ScrollViewProps, 'onScroll' | 'contentContainerStyle'> {
  userId?: Id;
  /** Drawn above the groups, before `children`. */
  Before?: ComponentType;
  children?: ReactNode;
  attemptDeepLink: AttemptDeepLink;
}

/** A member's filled-in fields, group by group. Whoever shows it asks for them. */
export function ViewXprofile({ userId, Before, children, attemptDeepLink, ...scroll }: ViewXprofileProps) {
  const { global, colors } = useTheme();
  const hooks = getExternalCodeSetup().profileScreenHooksApi;
  const tools = { global, colors, attemptDeepLink, formatDateFunc: useFormatDate() };
  const paddingBottom = correctBottomSafeArea(useSafeAreaInsets().bottom) + GUTTER;
  const loading = useAppSelector((state) => isFetchingXProfileInfo(state, userId));
  const info = useAppSelector((state) => getXProfileInfo(state, userId));
  // Failures are kept per member under userKey. Once there is info for the member, a later failure
  // isn't shown, because the fields already loaded can still be read.
  const hasFailed = useAppSelector(({ xProfile }) => xProfile.failed.has(userKey(userId))) && !info;
  const dispatch = useDispatch();
  // The hook gets an empty list while nothing has loaded, and a null or undefined result from it
  // counts as no groups.
  const groups: Group[] = hooks.viewProfileFieldSets(info ?? []) ?? [];
  // Groups without cards go before the sections are numbered. If the first of three groups is
  // empty, the second gets index 0 and with it the title style that has no top padding.
  const sections = groups.map((group) => ({ group, cards: cardsOf(group) })).filter(({ cards }) => cards.length);

  // `at` is the place among the shown sections. It decides the first title's padding and
  // firstItem, while isLast is counted within one card, so that the last row of each card has no
  // dividing line.
  const renderSection = ({ group, cards }: (typeof sections)[number], at: number) => (
    <View key={group.id} style={styles.section}>
      <HookComponent
        Default={GroupFieldsTitle}
        Custom={hooks.GroupFieldsTitle}
        group={group}
        styles={{ container: [styles.title, at === 0 && styles.firstTitle], text: global.xProfileSectionText }}
      />
      <View style={styles.cards}>
        {cards.map((fields) => (
          <View key={fields[0]?.id} style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}>
            {fields.map((field, index) => (
              <HookComponent
                key={`${group.id}-${field.id}`}
                Default={ProfileItem}
                Custom={hooks.ProfileItem}
                {...tools}
                field={field}
                isLast={index === fields.length - 1}
                firstItem={at === 0}
                styles={styles}
              />
            ))}
          </View>
        ))}
      </View>
    </View>
  );

  // The spinner takes the place of the sections during a fetch, even where info is already there.
  // Before and children stay in place above it. Retry needs a userId to load, so the failure
  // notice is left out without one.
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={60}
      onScroll={scroll.onScroll}
      style={{ backgroundColor: colors.bodyBg }}
      contentContainerStyle={[{ paddingBottom }, scroll.contentContainerStyle]}
    >
      {Before && <Before />}
      {children}
      {hasFailed && userId !== undefined && (
        <FailedPage onRetry={() => dispatch(xProfileActions.loadRequest(userId))} />
      )}
      {loading ? <ActivityIndicator color={colors.textColor} style={styles.spinner} /> : sections.map(renderSection)}
    </ScrollView>
  );
}

/**
 * The whole sheet is handed to custom ProfileItem components as `styles`, so renaming or removing
 * a key here can change how those look.
 */
const styles = StyleSheet.create({
  spinner: { marginTop: 15 },
  section: { marginHorizontal: GUTTER, marginBottom: 10 },
  title: { paddingTop: 25, paddingBottom: 16 },
  firstTitle: { paddingTop: 0 },
  cards: { gap: 20 },
  card: { borderRadius: 11, paddingHorizontal: 16 },
  item: { paddingVertical: 12, gap: 4 },
  divided: { borderBottomWidth: StyleSheet.hairlineWidth },
});
