import { useCallback, useState } from 'react';
import { useTranslation } from '@/i18n';
import { mayCarryToken, securedAddress } from '@/lib/urls';
import { useSession } from '@/ui/images';
import { previewDocument } from '@/ui/sharing/previewDocument';

/**
 * Opens a file of the site in the phone's viewer, and tells how far its download is, in percent. `downloading` stays
 * on for `lingering` milliseconds after the end, so that a full ring is seen.
 */
export function usePreviewDocument(lingering = 0) {
  const { t } = useTranslation();
  const { siteUrl, token } = useSession();
  const [downloading, setDownloading] = useState(false);
  const [progress, setProgress] = useState(0);

  const preview = useCallback(
    /** An address from a text may be anybody's, others are the site's own. */
    (url: string, localName: string, isFromText = false) => {
      const begin = () => {
        setProgress(0);
        setDownloading(true);
      };
      const end = () => (lingering ? setTimeout(() => setDownloading(false), lingering) : setDownloading(false));
      void previewDocument({
        url,
        localName,
        token: isFromText && !mayCarryToken(securedAddress(url, siteUrl), siteUrl) ? undefined : token,
        t,
        beginCallback: begin,
        progressCallback: setProgress,
        doneCallback: end,
        failCallback: end,
      });
    },
    [siteUrl, token, t, lingering],
  );
  return { preview, downloading, progress };
}
