import { PreviewComponent } from '@/activity/preview/actions';
import type { ForumReply, ForumTopic } from '@/api/records';
import { ComposerContainer } from '@/content/composer/ComposerContainer';
import { Header } from '@/content/composer/Header';
import type { ComposerProps } from '@/content/composer/types';
import type { TextKey } from '@/i18n';
import type { Navigation } from '@/navigation';
import { useLook } from '@/ui/theme/look';
import { contentsOf } from '../pipeline';

interface Props extends ComposerProps {
  navigation: Navigation;
  /** The composer starts with its attachments and link preview. */
  edited?: ForumTopic | ForumReply;
  title: TextKey;
  submitLabel: TextKey;
  isSaving: boolean;
  /** Called before the screen closes. */
  onCancel: () => void;
}

/** The composer of topics and of replies, with its header above the screen's page. */
export function ForumComposer({ edited, title, submitLabel, isSaving, onCancel, renderPage, ...composer }: Props) {
  const { t, colors } = useLook();
  const cancel = () => {
    onCancel();
    composer.navigation.goBack();
  };
  return (
    <ComposerContainer
      {...composer}
      {...contentsOf(edited)}
      mentionsEnabled
      previewComponent={PreviewComponent.forums}
      containerStyle={{ backgroundColor: colors.bodyFrontBg }}
      renderPage={(api) => (
        <>
          <Header
            navigation={{ goBack: cancel }}
            title={t(title)}
            cancelLabel={t('addTopic:cancel')}
            postLabel={t(submitLabel)}
            handleSubmit={api.handleSubmit}
            submitLoading={isSaving}
            isUploading={api.isUploading}
          />
          {renderPage(api)}
        </>
      )}
    />
  );
}
