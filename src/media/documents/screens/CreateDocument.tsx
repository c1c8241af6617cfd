import { useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ComposerContainer } from '@/content/composer/ComposerContainer';
import { Header } from '@/content/composer/Header';
import { IMAGE_PREVIEW_HEIGHT } from '@/content/composer/sizes';
import { formatTextToPost } from '@/content/composer/text';
import type { ComposerPageApi } from '@/content/composer/types';
import { isColorDark } from '@/lib/colors';
import type { ScreenInputs } from '@/navigation';
import { KeyboardAwareScrollContainer } from '@/ui/forms';
import { Icon } from '@/ui/icons';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { DocumentPrivacySelector } from '../components/DocumentPrivacySelector';
import { FormInput } from '../components/FormInput';
import { useCreateForm } from '../useCreateForm';

export default function CreateDocument({ navigation, route }: ScreenInputs<'CreateDocument'>) {
  const { folderId, groupId } = route.params ?? {};
  const { t, colors } = useLook();
  const description = useRef('');
  const [privacy, setPrivacy] = useState<string>();
  const { submit, createLoading } = useCreateForm('document', () => navigation.goBack());

  const send = (files: readonly { id: number }[]) =>
    submit(files.length > 0, {
      content: formatTextToPost(description.current),
      document_ids: files.map(({ id }) => id),
      group_id: groupId,
      folder_id: folderId,
      privacy,
    });

  const renderPage = (api: ComposerPageApi) => (
    <>
      <Header
        navigation={navigation}
        title={t('documents:createNewTitle')}
        cancelLabel={t('documents:createNewHeaderLeft')}
        postLabel={t('documents:createNewHeaderRight')}
        submitLoading={createLoading}
        isUploading={api.isUploading}
        handleSubmit={() => send(api.tqFiles)}
      />
      <KeyboardAwareScrollContainer contentContainerStyle={styles.form}>
        <FormInput
          minHeight={80}
          placeholder={t('documents:createNewPlaceholder')}
          onChangeText={(text) => (description.current = text)}
        />
        <View style={styles.files}>
          {api.defaultLocalFilesRenderer()}
          {api.defaultUploadedFilesRenderer()}
          <Pressable
            role="button"
            aria-label={t('documents:uploadFiles')}
            onPress={() => api.pickFile()}
            style={[styles.tile, { backgroundColor: colors.textColor }]}
          >
            <Icon
              icon={{ fontIconName: 'file-upload', weight: 400 }}
              tintColor={isColorDark(colors.bodyFrontBg) ? '#000' : '#fff'}
            />
          </Pressable>
        </View>
        <DocumentPrivacySelector onSelectPrivacy={setPrivacy} />
      </KeyboardAwareScrollContainer>
    </>
  );
  return (
    <ComposerContainer
      docsEnabled
      disableMedia
      renderPage={renderPage}
      containerStyle={{ backgroundColor: colors.bodyFrontBg }}
    />
  );
}

const styles = StyleSheet.create({
  form: { padding: GUTTER, gap: 16 },
  files: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', rowGap: 5 },
  tile: {
    width: IMAGE_PREVIEW_HEIGHT,
    height: IMAGE_PREVIEW_HEIGHT,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
