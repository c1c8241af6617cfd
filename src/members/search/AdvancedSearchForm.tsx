/*
 * Draws a search form from the site's records, with its two buttons fixed below the scrolling
 * fields. The records become view models, and the names of their values are registered with a form
 * control that starts from what was applied last. "Apply" reads the control by those names and
 * turns the values into search pairs. Both buttons end in `finish`, which hands the search to the
 * owner and closes the sheet.
 */
import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { SearchFormRecord } from '@/api/records';
import { shadeColor } from '@/lib/colors';
import { AppButton } from '@/ui/buttons';
import type { AdvancedSearch } from '@/ui/featureParts';
import { filterValidFormFields, FormField, formFieldToViewModel, useForm, valueNames } from '@/ui/formFields';
import { getFormTheme as getUsualTheme, type FormTheme } from '@/ui/forms';
import { SpinnerRow } from '@/ui/loaders';
import { SheetScrollView } from '@/ui/modals';
import { correctBottomSafeArea, GUTTER, type ThemeColors } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { buildSearchPairs } from './pairs';

/**
 * Only the label and background colours differ from the usual form theme.
 */
export const getFormTheme = (colors: ThemeColors): FormTheme => ({
  ...getUsualTheme(colors),
  labelColor: shadeColor(colors.textColor, 0.5),
  backgroundColor: colors.bodyFrontBg,
});

export interface AdvancedSearchFormProps extends Look {
  config: { language?: string };
  form?: Partial<SearchFormRecord>;
  /** The form itself is on its way. */
  loading?: boolean;
  /** The list is. */
  submitInProgress?: boolean;
  /** What was applied last. */
  advancedSearchValues?: object;
  setAdvancedSearchParams: (search: AdvancedSearch) => void;
  hideModal: () => void;
}

/** The site's search form, with "Reset" and "Apply" below it. */
export default function AdvancedSearchForm(props: AdvancedSearchFormProps) {
  const { config, form, loading, advancedSearchValues, setAdvancedSearchParams, hideModal } = props;
  const { t, global, colors } = useLook(props);
  // The button bar grows with this inset up to a height of 100: an inset of 10 gives 87, and from
  // 23 on it stays at 100.
  const bottom = correctBottomSafeArea(useSafeAreaInsets().bottom);
  const records = form?.fields;
  // The memo keeps `fields`, and through it `names`, the same between draws. With new arrays each
  // time, the effect below would unregister and register the names at every draw.
  const fields = useMemo(() => filterValidFormFields((records ?? []).map(formFieldToViewModel)), [records]);
  // One field can have several values, so names are collected from the fields instead of using
  // their ids.
  const names = useMemo(() => fields.flatMap(valueNames), [fields]);

  // The sheet draws its form anew each time it opens.

  const control = useForm({ ...advancedSearchValues });
  // When the names change, React runs the returned `unregisterAll` before the new ones are
  // registered, so names of a former form don't stay behind.
  useEffect(() => {
    for (const name of names) control.register(name);
    return control.unregisterAll;
  }, [control, names]);

  // "Reset" passes an empty object, so the owner receives neither pairs nor values.
  const finish = (search: AdvancedSearch) => {
    setAdvancedSearchParams(search);
    hideModal();
  };
  // Values are read by the names of the present form, so one that was applied earlier for a field
  // now gone is left out.
  const apply = () => {
    // With the empty ones, so that an option which the site ticks beforehand stays unticked.
    const values = Object.fromEntries(names.map((name) => [name, control.getValue(name)]));
    // The values go out in two shapes: as pairs for the search, and as they are, to fill the form
    // again through `advancedSearchValues`.
    finish({ advancedSearchParams: buildSearchPairs(fields, values, form?.id), advancedSearchValues: values });
  };

  return (
    <View style={styles.form}>
      <SheetScrollView keyboardDismissMode="on-drag" contentContainerStyle={styles.fields}>
        {loading ? (
          <SpinnerRow />
        ) : (
          fields.map((field, at) => (
            <FormField
              key={`${field.id}-${at}`}
              {...{ field, control, config, t }}
              formTheme={getFormTheme}
              labelStyle={[global.advancedSearchLabel, styles.label]}
            />
          ))
        )}
      </SheetScrollView>
      <View
        style={[
          styles.bar,
          { height: Math.min(100, 77 + bottom), backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor },
        ]}
      >
        <AppButton
          label={t('common:reset')}
          onPress={() => finish({})}
          style={[styles.button, styles.outlined, { borderColor: colors.textColor }]}
          labelStyle={{ color: colors.textColor }}
        />
        <AppButton label={t('common:apply')} onPress={apply} loading={props.submitInProgress} style={styles.button} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  form: { flex: 1 },
  fields: { padding: GUTTER },
  label: { marginBottom: 4 },
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 12,
    paddingTop: 14,
    paddingHorizontal: GUTTER,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  button: { flex: 1 },
  outlined: { backgroundColor: 'transparent', borderWidth: 1 },
});
