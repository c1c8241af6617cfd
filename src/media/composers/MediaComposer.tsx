import { useState } from 'react';
import { getPrivacyOptions } from '@/activity/feed/selectors';
import type { ComposerPageApi, ComposerSubmission } from '@/content/composer/types';
import { getGroup } from '@/groups/cache/selectors';
import { useTranslation } from '@/i18n';
import type { Navigation, ParamsOf } from '@/navigation';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { photoActions, type MediaType } from '../photos/actions';
import { AddTile, MediaForm, pickFromPhone, publicPrivacy } from './MediaForm';
import { useCreation } from './useCreation';

const textsOf = <Space extends 'photos' | 'videos'>(space: Space) =>
  ({
    title: `${space}:createNewTitle`,
    cancel: `${space}:createNewHeaderLeft`,
    post: `${space}:createNewHeaderRight`,
    placeholder: `${space}:createNewPlaceholder`,
  }) as const;

const kinds = {
  photo: {
    texts: textsOf('photos'),
    request: photoActions.newPhotosRequest,
    uploads: 'tqMedia',
    uploaded: 'defaultUploadedMediaRenderer',
    uploading: 'defaultLocalMediaRenderer',
  },
  video: {
    texts: textsOf('videos'),
    request: photoActions.newVideosRequest,
    uploads: 'tqVideos',
    uploaded: 'defaultUploadedVideoRenderer',
    uploading: 'defaultLocalVideoRenderer',
  },
} as const;

type Props = ParamsOf<'CreateNewPhotosScreen'> & { navigation: Navigation; type: MediaType };

/** Uploads photos or videos and posts them: on the profile, in a group or in an album. */
export function MediaComposer({ navigation, type, groupId, albumId }: Props) {
  const kind = kinds[type];
  const { t } = useTranslation();
  const { send, isSending } = useCreation(navigation);
  const group = useAppSelector((state) => getGroup(state, groupId));
  const [first] = Object.entries(useAppSelector(getPrivacyOptions));
  /** Until the member chooses, the site decides. */
  const [privacy, setPrivacy] = useState<string>();

  const submit = (submission: ComposerSubmission) => {
    if (isSending) return;
    const uploadIds = submission[kind.uploads].map(({ upload_id }) => upload_id);
    if (!uploadIds.length) return alert(t('activities:emptyPostTitle'), t('activities:emptyPostMessage'));
    send(kind.request({ uploadIds, content: submission.text, privacy, albumId, groupId }));
  };
  const renderMedia = (api: ComposerPageApi) => (
    <>
      {api[kind.uploaded]()}
      {api[kind.uploading]()}
      <AddTile type={type} onPress={() => void pickFromPhone(api, type)} />
    </>
  );
  return (
    <MediaForm
      {...{ navigation, isSending, group, renderMedia }}
      texts={kind.texts}
      initialPrivacy={first ? { value: first[0], text: first[1] } : publicPrivacy}
      onSelectPrivacy={setPrivacy}
      onSubmit={submit}
    />
  );
}
