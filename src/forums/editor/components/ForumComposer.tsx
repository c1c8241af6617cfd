import { PreviewComponent } from '@/activity/preview/actions';
import type { ForumReply, ForumTopic } from '@/api/records';
import { ComposerContainer } from '@/content/composer/ComposerContainer';
import { Header } from '@/content/composer/Header';
import type { ComposerPageApi, ComposerProps } from '@/content/composer/types';
import { useKeptDraft, type DraftSlot } from '@/content/composer/useDraft';
import type { Sending } from '@/content/composer/useSending';
import type { TextKey } from '@/i18n';
import type { Navigation } from '@/navigation';
import { useLook } from '@/ui/theme/look';
import { contentsOf } from '../pipeline';

interface HeaderProps<More> {
  navigation: Navigation;
  title: TextKey;
  submitLabel: TextKey;
  sending: Pick<Sending, 'isSending' | 'getPending'>;
  /** Whether the site has what was written. */
  isDone: boolean;
  kept: DraftSlot<More>;
  /** What the form holds beside the composer. */
  more: More;
  /** Whether `more` alone is worth keeping. */
  isBegun?: boolean;
}

function EditorHeader<More>({
  api,
  navigation,
  kept,
  ...props
}: HeaderProps<More> & { api: ComposerPageApi; isEdit: boolean }) {
  const { t } = useLook();
  const { more, isBegun, isEdit, isDone: isSent, sending } = props;
  const { getPending } = sending;
  const discard = useKeptDraft(kept, { api, more, isBegun, isEdit, isSent, getPending, navigation });
  const cancel = () => {
    discard();
    navigation.goBack();
  };
  return (
    <Header
      navigation={{ goBack: cancel }}
      title={t(props.title)}
      cancelLabel={t('addTopic:cancel')}
      postLabel={t(props.submitLabel)}
      handleSubmit={api.handleSubmit}
      submitLoading={sending.isSending}
      isUploading={api.isUploading}
    />
  );
}

interface Props<More> extends ComposerProps {
  header: HeaderProps<More>;
  /** The composer starts with its attachments and link preview. */
  edited?: ForumTopic | ForumReply;
}

/** The composer of topics and of replies, with its header above the screen's page. */
export function ForumComposer<More>({ header, edited, renderPage, ...composer }: Props<More>) {
  const { colors } = useLook();
  return (
    <ComposerContainer
      {...composer}
      {...contentsOf(edited)}
      {...header.kept.draft?.attached}
      navigation={header.navigation}
      mentionsEnabled
      previewComponent={PreviewComponent.forums}
      containerStyle={{ backgroundColor: colors.bodyFrontBg }}
      renderPage={(api) => (
        <>
          <EditorHeader {...header} api={api} isEdit={Boolean(edited)} />
          {renderPage(api)}
        </>
      )}
    />
  );
}
