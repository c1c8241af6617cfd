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
  const [isOnItsWay, setOnItsWay] = useState(isAndroid && isOpenedByPress);
  const [askedByFrames] = useState(() => new Set<string>());

  return {
    notePress: () => setPressed(true),
    noteRequest: ({ url, isTopFrame }: ShouldStartLoadRequest) => {
      if (isTopFrame === false) askedByFrames.add(url);
      else setOnItsWay(isAndroid && isOpenedByPress);
    },
    noteStart: () => setOnItsWay(false),
    guarded: isAndroid
      ? // Our native code holds back what the page wants to put into the phone's downloads until this is true.
        { hasOnFileDownload: isPressed || isOnItsWay }
      : {
          onFileDownload:
            onFileDownload &&
            ((event: Parameters<typeof onFileDownload>[0]) => {
              if (isPressed || !askedByFrames.has(event.nativeEvent.downloadUrl)) onFileDownload(event);
            }),
        },
  };
}
