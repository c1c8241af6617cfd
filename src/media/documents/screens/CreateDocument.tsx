/*
 * The form for posting new documents with a description, uploaded files and a privacy setting.
 * `CreateDocument` fetches the kept draft and starts the composer container with its attachments;
 * the container then passes its file functions to `Page`. `Page` gathers the input, submits it and
 * goes back on success. Cancelling discards the draft before leaving.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ComposerContainer } from '@/content/composer/ComposerContainer';
import { Header } from '@/content/composer/Header';
import { IMAGE_PREVIEW_HEIGHT } from '@/content/composer/sizes';
import { formatTextToPost } from '@/content/composer/text';
import type { ComposerPageApi } from '@/content/composer/types';
import { useDraft, useKeptDraft, type Begun, type DraftSlot } from '@/content/composer/useDraft';
import { isColorDark } from '@/lib/colors';
import type { ScreenInputs } from '@/navigation';
import { useDebouncedPress } from '@/ui/buttons/DebouncedTouchable';
import type { SheetOption } from '@/ui/filters';
import { KeyboardAwareScrollContainer } from '@/ui/forms';
import { Icon } from '@/ui/icons';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { DocumentPrivacySelector } from '../components/DocumentPrivacySelector';
import { FormInput } from '../components/FormInput';
import { useCreateForm } from '../useCreateForm';

/**
 * What the draft keeps in addition to the text and the attachments.
 */
interface Chosen {
  privacy?: SheetOption;
}

interface PageProps extends ScreenInputs<'CreateDocument'> {
  api: ComposerPageApi;
  kept: DraftSlot<Begun<Chosen>>;
}

function Page({ api, kept, navigation, route }: PageProps) {
  const { folderId, groupId } = route.params ?? {};
  const { t, colors } = useLook();
  // A ref, as typing need not render the page again. The field starts from `defaultValue` and
  // manages its own text, and the ref is read when the draft is kept or the form is sent.
  const description = useRef(kept.draft?.text ?? '');
  const [privacy, setPrivacy] = useState(kept.draft?.privacy);
  // Has to come before `useKeptDraft`, which takes over the `sending` state that this returns.
  const { submit, sending } = useCreateForm('document', () => navigation.goBack());
  // The text is passed as a function, so that the latest value is read at the time of use and not
  // the one from this render.
  const discard = useKeptDraft(kept, { api, more: { privacy }, getText: () => description.current, ...sending });
  // An iPhone may drop a second sheet without an answer, for which "Create" would wait.
  const pickFile = useDebouncedPress(api.pickFile, 500);
  // Discards first, so that the abandoned input does not come back as a draft when the form is
  // opened again.
  const cancel = () => {
    discard();
    navigation.goBack();
  };

  // The files are a parameter because the header passes the uploaded ones at the moment of the
  // press. With none, the first argument of `submit` is false. With files 4 and 9, `document_ids`
  // is `[4, 9]`.
  const send = (files: readonly { id: number }[]) =>
    submit(files.length > 0, {
      content: formatTextToPost(description.current),
      document_ids: files.map(({ id }) => id),
      group_id: groupId,
      folder_id: folderId,
      privacy: privacy?.value,
    });
  return (
    <>
      <Header
        navigation={{ goBack: cancel }}
        title={t('documents:createNewTitle')}
        cancelLabel={t('documents:createNewHeaderLeft')}
        postLabel={t('documents:createNewHeaderRight')}
        submitLoading={sending.isSending}
        isUploading={api.isUploading}
        handleSubmit={() => send(api.tqFiles)}
      />
      <KeyboardAwareScrollContainer contentContainerStyle={styles.form}>
        <FormInput
          minHeight={80}
          placeholder={t('documents:createNewPlaceholder')}
          defaultValue={kept.draft?.text}
          onChangeText={(text) => (description.current = text)}
        />
        <View style={styles.files}>
          {api.defaultLocalFilesRenderer()}
          {api.defaultUploadedFilesRenderer()}
          <Pressable
            role="button"
            aria-label={t('documents:uploadFiles')}
            onPress={pickFile}
            style={[styles.tile, { backgroundColor: colors.textColor }]}
          >
            <Icon
              icon={{ fontIconName: 'file-upload', weight: 400 }}
              tintColor={isColorDark(colors.bodyFrontBg) ? '#000' : '#fff'}
            />
          </Pressable>
        </View>
        <DocumentPrivacySelector privacy={privacy} onSelectPrivacy={setPrivacy} />
      </KeyboardAwareScrollContainer>
    </>
  );
}

/**
 * The draft is fetched out here and not in `Page`, because the container needs its attachments
 * before it renders the page.
 */
export default function CreateDocument(props: ScreenInputs<'CreateDocument'>) {
  const { folderId, groupId } = props.route.params ?? {};
  const { colors } = useLook();
  // The key names folder and group, so a draft begun in folder 4 does not turn up in folder 5.
  // Outside a group the key contains the word 'undefined', which still tells it apart.
  const kept = useDraft<Begun<Chosen>>(`new document in ${folderId} of group ${groupId}`);
  return (
    <ComposerContainer
      {...kept.draft?.attached}
      docsEnabled
      disableMedia
      renderPage={(api) => <Page {...props} {...{ api, kept }} />}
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
