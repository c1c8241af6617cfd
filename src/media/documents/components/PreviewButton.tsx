/*
 * Starts a preview on a tap and shows its progress as a ring in the button. Progress and result
 * come back through callbacks: percent drives the ring and blocks further taps, and a path handed
 * to end opens ImagePreview. The timer and the hasLeft flag are refs, so that changing them causes
 * no render.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { isIos } from '@/platform/os';
import { AppButton } from '@/ui/buttons';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { useSession } from '@/ui/images';
import { ProgressRing } from '@/ui/playback/ProgressRing';
import { previewDocument, shareToFiles } from '@/ui/sharing';
import { FILE_TYPE_WHITELIST_IOS } from '@/ui/sharing/fileTypes';
import { useLook } from '@/ui/theme/look';
import type { DocumentViewModel } from '../viewModel';
import { ImagePreview } from './ImagePreview';

/**
 * Milliseconds for which the ring stays after a preview has ended.
 */
const RING_STAYS = 1000;

/** Opens a document in the phone's viewer, or hands it to the share sheet where that can't show it. */
export const PreviewButton = ({ document }: { document: DocumentViewModel }) => {
  const { title, extension = '', filename = '', downloadUrl = '' } = document;
  const { t, colors } = useLook();
  const { token } = useSession();
  /** Set while a preview downloads. */
  const [percent, setPercent] = useState<number>();
  const [image, setImage] = useState<string>();
  const ending = useRef<ReturnType<typeof setTimeout>>(undefined);
  const hasLeft = useRef(false);
  useEffect(() => {
    // Set again on mount, because React can run the cleanup and then the effect once more on the
    // same instance, as in Strict Mode, and the flag would otherwise stay true.
    hasLeft.current = false;
    return () => {
      hasLeft.current = true;
      clearTimeout(ending.current);
    };
  }, []);

  // Serves both success and failure. Without a path no image opens, but the ring still goes after
  // its delay, and a tap does nothing until then.
  const end = (smallImage?: string) => {
    setImage(smallImage);
    ending.current = setTimeout(() => setPercent(undefined), RING_STAYS);
  };
  const preview = () => {
    // Compared with undefined because 0 is a running download too.
    if (percent !== undefined) return undefined;
    // The match is on a part of the extension, so an entry "doc" would accept "docx" as well. This
    // way gets no callbacks, so no ring appears.
    if (isIos && !FILE_TYPE_WHITELIST_IOS.some((type) => extension.includes(type))) {
      return shareToFiles(downloadUrl, token, filename, false);
    }
    return previewDocument({
      url: downloadUrl,
      localName: filename,
      token,
      t,
      skipOpeningImages: isIos,
      beginCallback: () => setPercent(0),
      progressCallback: setPercent,
      doneCallback: end,
      failCallback: end,
      // Passed as a function so that a download in progress reads the current value, not the one
      // from the time of the tap.
      hasLeft: () => hasLeft.current,
    });
  };
  return (
    <>
      <GuestAuthWrapper actionOnGuestLogin="showAuthScreen">
        <AppButton isSecondary label={t('documents:tapToPreview')} onPress={preview} style={styles.button}>
          {percent !== undefined && (
            <ProgressRing
              progress={percent / 100}
              size={25}
              thickness={2}
              color={colors.highlightColor}
              unfilledColor="rgba(0, 0, 0, 0.24)"
              style={styles.ring}
            />
          )}
        </AppButton>
      </GuestAuthWrapper>
      <ImagePreview uri={image} title={title} onClose={() => setImage(undefined)} />
    </>
  );
};

const styles = StyleSheet.create({ button: { width: 190 }, ring: { marginEnd: 10 } });
