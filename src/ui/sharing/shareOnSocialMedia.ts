import { openUrl } from '@/platform/links';
import { share } from '@/platform/share';

interface SharedPage {
  title: string;
  url: string;
}

const forms = new Map<string, (title: string, url: string) => string>([
  ['facebook', (title, url) => `https://www.facebook.com/sharer/sharer.php?u=${url}&quote=${title}`],
  ['twitter', (title, url) => `https://twitter.com/intent/tweet?text=${title}&url=${url}`],
]);

/** Opens the network's own form to share a page; for any other name, the phone's share sheet. */
export const shareOnSocialMedia = async (network: string, { title, url }: SharedPage): Promise<void> => {
  const address = forms.get(network)?.(encodeURIComponent(title), encodeURIComponent(url));
  await (address ? openUrl(address) : share({ message: title, url }));
};
