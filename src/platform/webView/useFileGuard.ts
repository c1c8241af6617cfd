import { useState } from 'react';
import type { WebViewProps } from 'react-native-webview';
import type { ShouldStartLoadRequest } from 'react-native-webview/lib/WebViewTypes';
import { isAndroid } from '../os';

/**
 * Lets a page hand over files once somebody has pressed something in it. Before that only the page itself may turn out to
 * be one, if a press has opened it: the frames in it, or a page that a text shows by itself, may be anybody's.
 */
export function useFileGuard(isOpenedByPress: boolean, onFileDownload: WebViewProps['onFileDownload']) {
  const [isPressed, setPressed] = useState(false);
  // Android tells nothing of frames, but has none while a page is on its way.
  const [onItsWay, setOnItsWay] = useState<'first page' | 'next page' | undefined>(
    isAndroid && isOpenedByPress ? 'first page' : undefined,
  );
  const [askedByFrames] = useState(() => new Set<string>());

  /** Our native code tells of every file, and holds back what isn't to go into the phone's downloads. */
  const guardedOnAndroid = () => {
    // Whoever opened the page fetches it as the member. The phone's downloads would load it a second time.
    const isForOpener = onItsWay === 'first page' && Boolean(onFileDownload);
    return {
      onFileDownload: isForOpener ? onFileDownload : undefined,
      hasOnFileDownload: !isForOpener && (isPressed || Boolean(onItsWay)),
    };
  };

  return {
    notePress: () => setPressed(true),
    noteRequest: ({ url, isTopFrame }: ShouldStartLoadRequest) => {
      if (isTopFrame === false) askedByFrames.add(url);
      else if (isAndroid && isOpenedByPress) setOnItsWay((now) => now ?? 'next page');
    },
    noteStart: () => setOnItsWay(undefined),
    guarded: isAndroid
      ? guardedOnAndroid()
      : {
          onFileDownload:
            onFileDownload &&
            ((event: Parameters<typeof onFileDownload>[0]) => {
              if (isPressed || !askedByFrames.has(event.nativeEvent.downloadUrl)) onFileDownload(event);
            }),
        },
  };
}
