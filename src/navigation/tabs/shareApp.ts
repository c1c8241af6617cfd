import { share } from '@/platform/share';

/** Shares the app itself, at the address that the site gives for it. */
export const openShareAppLink = async ({ label, link }: { label?: string; link?: string }): Promise<void> => {
  await share({ title: label, url: link }).catch(() => undefined);
};
