/*
 * Invites one or more people by email in a single sending. Each recipient has a form control of
 * its own, while the subject and text are shared and edited on a separate screen. `useInviteForm`
 * holds all of this together with the sending, and this screen only draws it and passes on the
 * presses.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { InviteProfileType } from '@/api/records';
import { openScreen, type ScreenInputs } from '@/navigation';
import type { Form } from '@/ui/formFields';
import { IconButton } from '@/ui/icons';
import { SettingsList } from '@/ui/settingsList';
import { useLook } from '@/ui/theme/look';
import { Field, FormCard, Hint, SubmitButton } from '../../components/formParts';
import { ScrollingPage } from '../../components/SettingsPage';
import { useListLook } from '../../components/useListLook';
import { useInviteForm, useInviteRules, useProfileTypes } from '../useInviteForm';

interface RecipientProps {
  control: Form;
  /**
   * If empty, the choice of a profile type is left out.
   */
  types: InviteProfileType[];
  /**
   * Absent where the recipient can't be removed.
   */
  onRemove?: () => void;
}

const Recipient = ({ control, types, onRemove }: RecipientProps) => {
  const { t, global, colors } = useLook();
  // The select box works with strings: a type with the value 12 and the label "Student" gets "12"
  // as `id`, `key` and `value`, and "Student" as `name`. No option is marked as the default.
  const options = types.map(({ value, label }) => {
    const id = String(value);
    return { id, key: id, value: id, name: label, isDefaultOption: false };
  });
  return (
    <FormCard>
      <View style={styles.heading}>
        <Text role="heading" style={global.emailInvitesHeader}>
          {t('emailInvites:recipientDetails')}
        </Text>
        {onRemove && (
          <IconButton
            icon={{ fontIconName: 'times', weight: 400 }}
            accessibilityLabel={t('emailInvites:removeRecipient')}
            tintColor={colors.textIconColor}
            hitSlop={10}
            pressHandler={onRemove}
          />
        )}
      </View>
      <Field
        control={control}
        id="name"
        type="textbox"
        label={t('emailInvites:recipientName')}
        inputProps={{ autoCapitalize: 'words', placeholder: t('emailInvites:name') }}
      />
      <Field
        control={control}
        id="email_id"
        type="email"
        label={t('emailInvites:recipientEmail')}
        inputProps={{ placeholder: t('emailInvites:email') }}
      />
      {options.length > 0 && (
        <Field {...{ control, options }} id="profile_type" type="selectbox" label={t('emailInvites:profileType')} />
      )}
    </FormCard>
  );
};

export default function EmailInvitesSendScreen(props: ScreenInputs) {
  const { t } = useLook();
  const { listProps, itemProps, iconOf } = useListLook();
  const types = useProfileTypes();
  // The message row appears if at least one of the two may be changed. The message screen checks
  // them again, one by one, for its fields.
  const { canChangeSubject, canChangeContent } = useInviteRules();
  // `form` keeps the functions that change the recipients or the message and that send.
  const { recipients, message, isSending, error, ...form } = useInviteForm();

  // Recipients are keyed by their own key, not by their index, so removing one leaves the others'
  // inputs in place. The last one can't be removed. While sending, the surrounding view takes no
  // touches, which freezes fields and rows alike; the submit button lies outside it and is blocked
  // by `isSending`. The message screen gets the current message and `setMessage` as params, so its
  // changes land in this form.
  return (
    <ScrollingPage {...props} title="emailInvites:sendInvites">
      <Hint>{t('emailInvites:sendDesc')}</Hint>
      <View pointerEvents={isSending ? 'none' : 'auto'}>
        {recipients.map(({ key, control }) => (
          <Recipient
            key={key}
            {...{ control, types }}
            onRemove={recipients.length > 1 ? () => form.removeRecipient(key) : undefined}
          />
        ))}
        <SettingsList {...listProps}>
          <SettingsList.Item
            icon={iconOf('user-plus')}
            title={t('emailInvites:addRecipient')}
            hasNavArrow={false}
            onPress={form.addRecipient}
          />
          {(canChangeSubject || canChangeContent) && (
            <SettingsList.Item
              {...itemProps}
              icon={iconOf('pencil')}
              title={t('emailInvites:messageTitle')}
              onPress={() =>
                openScreen(props.navigation, 'EmailInviteMessageScreen', { ...message, onChange: form.setMessage })
              }
            />
          )}
        </SettingsList>
      </View>
      <SubmitButton {...{ isSending, error }} label={t('emailInvites:sendInvite')} onPress={form.send} />
    </ScrollingPage>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginBottom: 16 },
});
