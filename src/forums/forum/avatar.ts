import type { AvatarUrls } from '@/api/records';

interface PicturedForum {
  group?: { avatar_urls?: AvatarUrls } | null;
  coverImage?: string | null;
}

/** A forum shows its group's face, else its own cover. */
export const getForumAvatarSource = ({ group, coverImage }: PicturedForum) => {
  const avatar = group?.avatar_urls;
  const uri = avatar ? avatar.full || avatar.thumb : coverImage;
  return uri ? { uri } : { fontIconName: 'comments', weight: 300 };
};
