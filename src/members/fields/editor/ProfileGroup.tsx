/*
 * Draws the rows in which a group's fields are edited, with a title, a control, help and an error.
 * A row looks up its value, visibility and error by the field's id and sends changes up through
 * the handlers; the only state kept here is whether the visibility picker is open. Custom code can
 * replace a whole row or just the control in it.
 */
import { memo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ActivityPrivacyBadge } from '@/activity/item/components/ActivityPrivacyBadge';
import { ActivityPrivacyPicker } from '@/activity/item/components/ActivityPrivacyPicker';
import type { ProfileFieldErrors, ProfileField } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { encodeEnt, shortContent } from '@/lib/text';
import { ErrorText } from '@/ui/labels/ErrorText';
import { useLook, type Look } from '@/ui/theme/look';
import { labelOf, ProfileItemField, type ProfileItemFieldProps } from './controls';
import type { HandleVisibility } from './useDraft';

interface RowProps extends ProfileItemFieldProps {
  errors?: ProfileFieldErrors;
  handleVisibility: HandleVisibility;
}

/** Shows who sees a field, and lets the member change it. */
export const ProfileItemVisibility = (props: Pick<RowProps, 'formItem' | 'values' | 'handleVisibility'>) => {
  const { formItem, values, handleVisibility } = props;
  // No sheet is built before the first press.
  const [isOpen, setOpen] = useState<boolean>();
  // A field without a held visibility gets no badge at all, since there would be no level to show.
  const level = values?.[formItem.id]?.visibility;
  if (!level) return null;
  // The badge and the picker are given 'onlyme' where the held level is 'adminsonly'; other levels
  // pass unchanged.
  const privacy = level === 'adminsonly' ? 'onlyme' : level;
  return (
    <>
      <ActivityPrivacyBadge
        hideBorder
        privacy={privacy}
        disabled={formItem.allow_custom_visibility === 'disabled'}
        onPress={() => setOpen(true)}
        touchableStyle={styles.badge}
      />
      {isOpen !== undefined && (
        <ActivityPrivacyPicker
          visible={isOpen}
          selectedPrivacy={privacy}
          onRequestClose={() => setOpen(false)}
          onPrivacySelect={(option) => {
            // This sets false and not undefined, so the picker stays mounted after its first use
            // and is merely told to hide.
            setOpen(false);
            handleVisibility(formItem.id)(option);
          }}
        />
      )}
    </>
  );
};

export const ProfileItemError = (props: Look & { error: NonNullable<ProfileFieldErrors[string]> }) => {
  // A message may be a text or an object of texts, of which the first is shown. `typeof null` is
  // 'object' too, hence the fallback to an empty object.
  const { message } = props.error;
  const { global, colors } = useLook(props);
  return (
    <ErrorText style={[global.profileInputDesc, { color: colors.warningColor }]}>
      {shortContent(typeof message === 'object' ? Object.values(message ?? {})[0] : message)}
    </ErrorText>
  );
};

const Row = (props: RowProps) => {
  const { formItem, errors } = props;
  const { global } = useLook(props);
  const help = formItem.description?.rendered;
  // Errors are keyed by field id, like the values, so a field without an entry shows no error
  // line.
  const error = errors?.[formItem.id];
  return (
    <View style={styles.container}>
      <View style={styles.titleLine}>
        <Text style={[global.profileInputLabel, styles.title]}>{labelOf(formItem)}</Text>
        {formItem.allow_custom_visibility !== 'disabled' && <ProfileItemVisibility {...props} />}
      </View>
      <HookComponent
        {...props}
        Default={ProfileItemField}
        Custom={getExternalCodeSetup().profileScreenHooksApi.EditProfileInputComponent}
        DefaultComponent={ProfileItemField}
      />
      {help ? <Text style={global.profileInputDesc}>{encodeEnt(help)}</Text> : null}
      {error && <ProfileItemError error={error} />}
    </View>
  );
};

/**
 * Lists the inputs that a row is compared by. A prop that a row newly depends on has to be added
 * here, or the row will not be drawn again when it changes.
 */
const drawnFrom = ({ formItem, values, errors, handleInput, handleVisibility, config, global, t }: RowProps) => {
  const { value, visibility } = values?.[formItem.id] ?? {};
  // A customer's own control may depend on the other fields.
  const others = getExternalCodeSetup().profileScreenHooksApi.EditProfileInputComponent && values;
  // Without a custom control `others` is undefined, so a new `values` object alone redraws
  // nothing. With one it is that object, and a change in any field redraws the rows.
  return [formItem, value, visibility, others, errors?.[formItem.id], handleInput, handleVisibility, config, global, t];
};

/** Typing in one field leaves the other rows alone. */
const ProfileItemRow = memo(Row, (before, after) => {
  // Both lists have the same length and order, so comparing by position is enough. Identity is
  // what counts: an equal but newly built handler or value redraws the row.
  const next = drawnFrom(after);
  return drawnFrom(before).every((input, at) => input === next[at]);
});

/** The rows in which a group's fields, or those of one set, are edited. */
export const ProfileGroup = (props: Omit<RowProps, 'formItem'> & { fields?: ProfileField[] }) => {
  // The look is resolved once for the group and spread after `props`, so the rows receive the
  // resolved one.
  const look = useLook(props);
  return props.fields?.map((field) => (
    <HookComponent
      key={field.id}
      Default={ProfileItemRow}
      Custom={getExternalCodeSetup().profileScreenHooksApi.EditProfileItem}
      {...props}
      {...look}
      formItem={field}
      styles={styles}
    />
  ));
};

const styles = StyleSheet.create({
  container: { marginBottom: 16 },
  titleLine: { minHeight: 32, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, marginBottom: 0 },
  badge: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
});
