/*
 * Turns a text and uploads of one kind into a request for new photos or videos. The table `kinds`
 * holds all that differs between the two, so the component itself has no branches on the type.
 * `MediaForm` shows the page and calls `submit`, which sends the request through `useCreation`,
 * and the state of that sending goes back to the form.
 */
import { useState } from 'react';
import { getPrivacyOptions } from '@/activity/feed/selectors';
import type { ComposerPageApi, ComposerSubmission } from '@/content/composer/types';
import { useDraft, type Begun } from '@/content/composer/useDraft';
import { getGroup } from '@/groups/cache/selectors';
import { useTranslation } from '@/i18n';
import type { Navigation, ParamsOf } from '@/navigation';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { photoActions, type MediaType } from '../photos/actions';
import { AddTile, MediaForm, pickFromPhone, PUBLIC, type Chosen } from './MediaForm';
import { useCreation } from './useCreation';

/**
 * The `as const` keeps each key as a literal type, such as 'photos:createNewTitle', which the
 * form's `TextKey` needs.
 */
const textsOf = <Space extends 'photos' | 'videos'>(space: Space) =>
  ({
    title: `${space}:createNewTitle`,
    cancel: `${space}:createNewHeaderLeft`,
    post: `${space}:createNewHeaderRight`,
    placeholder: `${space}:createNewPlaceholder`,
  }) as const;

/**
 * `uploads` names a list in the submission, and `uploaded` and `uploading` name methods of the
 * composer's API. They are looked up by these strings, so a rename there has to be made here too.
 */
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
  const { send, ...sending } = useCreation(navigation);
  // Type, album and group together give each place its own draft. A missing id is written out as a
  // word, as in `new photo in album undefined of group 12`.
  const kept = useDraft<Begun<Chosen>>(`new ${type} in album ${albumId} of group ${groupId}`);
  const group = useAppSelector((state) => getGroup(state, groupId));
  // The first option in the state, or `PUBLIC` if there are none. It is for display and is not
  // what `submit` sends.
  const [first = PUBLIC] = Object.keys(useAppSelector(getPrivacyOptions));
  /** Until the member chooses, the site decides. */
  const [privacy, setPrivacy] = useState(kept.draft?.privacy);

  const submit = (submission: ComposerSubmission) => {
    const uploadIds = submission[kind.uploads].map(({ upload_id }) => upload_id);
    // A text alone is not enough: without an upload of this kind the member gets an alert and
    // nothing is sent.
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
      {...{ navigation, kept, sending, group, renderMedia }}
      texts={kind.texts}
      chosen={{ privacy }}
      initialPrivacy={first}
      onSelectPrivacy={setPrivacy}
      onSubmit={submit}
    />
  );
}
