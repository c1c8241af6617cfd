/*
 * Lets a person name a new folder, choose its privacy and send it to the place given by the
 * route's folder and group. The fields start from a kept draft, and useCreateForm sends the
 * request and reports whether it is under way. Success closes the screen before telling the
 * opener, while cancelling discards the draft first and then closes.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Header } from '@/content/composer/Header';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import type { ScreenInputs } from '@/navigation';
import type { SheetOption } from '@/ui/filters';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { DocumentPrivacySelector } from '../components/DocumentPrivacySelector';
import { FormInput } from '../components/FormInput';
import { useCreateForm } from '../useCreateForm';

export default function CreateFolder({ navigation, route }: ScreenInputs<'CreateFolder'>) {
  const { folderId, groupId, afterSuccess } = route.params ?? {};
  const { t, colors } = useLook();
  // The key joins the parent folder and the group, so drafts for different places stay apart:
  // folder 12 of group 5 gives "new folder in 12 of group 5".
  const kept = useDraft<{ title: string; privacy?: SheetOption }>(`new folder in ${folderId} of group ${groupId}`);
  const [title, setTitle] = useState(kept.draft?.title ?? '');
  const [privacy, setPrivacy] = useState(kept.draft?.privacy);
  const { submit, sending } = useCreateForm('folder', () => {
    navigation.goBack();
    afterSuccess?.();
  });
  // With an empty title and no privacy chosen, undefined says that there is no draft. A title of
  // spaces still counts as one here, though submit is told that the form is not filled.
  const discard = useFormDraft(kept, title || privacy ? { title, privacy } : undefined, sending);
  const cancel = () => {
    discard();
    navigation.goBack();
  };
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <Header
        navigation={{ goBack: cancel }}
        title={t('documents:createNewFolderTitle')}
        cancelLabel={t('documents:createNewHeaderLeft')}
        postLabel={t('documents:createNewFolderHeaderRight')}
        submitLoading={sending.isSending}
        handleSubmit={() =>
          submit(title.trim() !== '', { title, group_id: groupId, parent: folderId, privacy: privacy?.value })
        }
      />
      <View style={styles.form}>
        <FormInput
          minHeight={40}
          placeholder={t('documents:createNewFolderPlaceholder')}
          value={title}
          onChangeText={setTitle}
        />
        <DocumentPrivacySelector privacy={privacy} onSelectPrivacy={setPrivacy} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, form: { padding: GUTTER, gap: 16 } });
