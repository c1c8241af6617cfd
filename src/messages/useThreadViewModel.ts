/*
 * Binds the thread view model's builder to the store's language, user and avatar setting, and
 * remembers its results by record.
 */
import { useMemo } from 'react';
import type { MessageThread } from '@/api/records';
import { useTranslation } from '@/i18n';
import { rememberRecord } from '@/lib/remember';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { messageToViewModel, type ThreadViewModel } from './viewModels';

/**
 * A setting that the site doesn't have reads as `false`.
 */
export const useSetting = (key: string) => useAppSelector((state) => Boolean(getPlatformSettings(state)[key]));

/** Gives the very same view model for as long as a thread's record stays the same. */
export function useThreadViewModel(): (thread: MessageThread) => ThreadViewModel {
  const { t } = useTranslation();
  const language = useAppSelector(({ config }) => config.language);
  // Only the id is selected, so that other changes to the user leave the remembered view models in
  // place.
  const id = useAppSelector(({ user }) => user.userObject?.id);
  const disableGroupAvatarUpload = useSetting(Settings.DISABLE_GROUP_AVATAR_UPLOAD);
  // A change to one of these values makes a new function, which remembers nothing yet; otherwise
  // rows would keep texts in the former language.
  return useMemo(
    () =>
      rememberRecord(
        messageToViewModel({ t, config: { language }, currentUser: id ? { id } : undefined, disableGroupAvatarUpload }),
      ),
    [t, language, id, disableGroupAvatarUpload],
  );
}
