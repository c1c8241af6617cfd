import { useRef } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { AppButton } from '@/ui/buttons';
import { useLook } from '@/ui/theme/look';

interface Props {
  description?: string;
  updateDescription: (text: string) => unknown;
  closeEditDescriptionModal: () => void;
}

export const DescriptionEditForm = ({ description = '', updateDescription, closeEditDescriptionModal }: Props) => {
  const { t, global, colors } = useLook();
  const text = useRef(description);
  const save = () => {
    updateDescription(text.current);
    closeEditDescriptionModal();
  };
  return (
    <View style={styles.form}>
      <TextInput
        multiline
        autoCorrect={false}
        autoCapitalize="none"
        defaultValue={description}
        onChangeText={(typed) => (text.current = typed)}
        placeholder={t('documents:description')}
        placeholderTextColor={colors.placeholderColor}
        style={[global.text, styles.input, { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor }]}
      />
      <View style={styles.buttons}>
        <AppButton isSecondary label={t('common:cancel')} onPress={closeEditDescriptionModal} style={styles.button} />
        <AppButton label={t('common:ok')} onPress={save} style={styles.button} />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  form: { paddingHorizontal: 16, paddingBottom: 12, gap: 14 },
  input: {
    height: 150,
    padding: 12,
    borderRadius: 10,
    borderWidth: StyleSheet.hairlineWidth,
    textAlignVertical: 'top',
  },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
});
