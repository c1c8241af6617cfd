/*
 * Joins the shared composer with a header that can submit, cancel and keep a draft.
 * `ForumComposer` starts the composer with the attachments from `header.changes` and the
 * unfinished part of the kept draft. The composer then hands its `api` to `renderPage`, where the
 * header and the screen's own page both use it. Submitting goes through `api.handleSubmit`,
 * cancelling through the draft's `discard`.
 */
import { PreviewComponent } from '@/activity/preview/actions';
import { ComposerContainer } from '@/content/composer/ComposerContainer';
import { Header } from '@/content/composer/Header';
import type { ComposerPageApi, ComposerProps } from '@/content/composer/types';
import { useKeptChanges, type ChangesDraft, type Composed, type DraftSlot } from '@/content/composer/useDraft';
import type { Changing } from '@/content/composer/useEditedRecord';
import type { Sending } from '@/content/composer/useSending';
import type { TextKey } from '@/i18n';
import type { Navigation } from '@/navigation';
import { useLook } from '@/ui/theme/look';

interface HeaderProps<Fields extends Composed> {
  navigation: Navigation;
  title: TextKey;
  submitLabel: TextKey;
  sending: Pick<Sending, 'isSending' | 'getPending'>;
  /** Whether the site has what was written. */
  isDone: boolean;
  /**
   * The slot is read in two places: the composer takes `draft.unfinished` from it at the start,
   * and the header's hook looks after the changes in it.
   */
  kept: DraftSlot<ChangesDraft<Fields>>;
  changes: Changing<Fields>;
  isEdit: boolean;
  /** Whether what stands beside the composer is worth keeping alone. */
  isBegun?: boolean;
}

/**
 * A component of its own because its hook needs `api`, which exists only inside the composer's
 * `renderPage`.
 */
function EditorHeader<Fields extends Composed>({
  api,
  navigation,
  kept,
  ...props
}: HeaderProps<Fields> & { api: ComposerPageApi }) {
  const { t } = useLook();
  const { changes, isBegun, isEdit, isDone: isSent, sending } = props;
  const { getPending } = sending;
  const discard = useKeptChanges(kept, { api, changes, isBegun, isEdit, isSent, getPending });
  const cancel = () => {
    // Discarding comes before leaving, so that nothing is offered again next time. A step back by
    // gesture or button doesn't pass through here and keeps what was begun.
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

interface Props<Fields extends Composed> extends ComposerProps {
  /**
   * Taken out of the props before the rest is spread into the composer. The attachments from its
   * `changes` are spread later and win over composer props of the same name.
   */
  header: HeaderProps<Fields>;
}

/** The composer of topics and of replies, with its header above the screen's page. */
export function ForumComposer<Fields extends Composed>({ header, renderPage, ...composer }: Props<Fields>) {
  const { colors } = useLook();
  return (
    <ComposerContainer
      {...composer}
      {...header.changes.fields.attached}
      unfinished={header.kept.draft?.unfinished}
      navigation={header.navigation}
      mentionsEnabled
      previewComponent={PreviewComponent.forums}
      containerStyle={{ backgroundColor: colors.bodyFrontBg }}
      renderPage={(api) => (
        <>
          <EditorHeader {...header} api={api} />
          {renderPage(api)}
        </>
      )}
    />
  );
}
