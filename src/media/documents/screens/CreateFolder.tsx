import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Header } from '@/content/composer/Header';
import type { ScreenInputs } from '@/navigation';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { DocumentPrivacySelector } from '../components/DocumentPrivacySelector';
import { FormInput } from '../components/FormInput';
import { useCreateForm } from '../useCreateForm';

export default function CreateFolder({ navigation, route }: ScreenInputs<'CreateFolder'>) {
  const { folderId, groupId, afterSuccess } = route.params ?? {};
  const { t, colors } = useLook();
  const [title, setTitle] = useState('');
  const [privacy, setPrivacy] = useState<string>();
  const { submit, createLoading } = useCreateForm('folder', () => {
    navigation.goBack();
    afterSuccess?.();
  });
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <Header
        navigation={navigation}
        title={t('documents:createNewFolderTitle')}
        cancelLabel={t('documents:createNewHeaderLeft')}
        postLabel={t('documents:createNewFolderHeaderRight')}
        submitLoading={createLoading}
        handleSubmit={() => submit(title.trim() !== '', { title, group_id: groupId, parent: folderId, privacy })}
      />
      <View style={styles.form}>
        <FormInput
          minHeight={40}
          placeholder={t('documents:createNewFolderPlaceholder')}
          value={title}
          onChangeText={setTitle}
        />
        <DocumentPrivacySelector onSelectPrivacy={setPrivacy} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, form: { padding: GUTTER, gap: 16 } });
