/*
 * Builds the sheet as an element for the caller to place, together with the means to open and
 * close it. Opening and closing go through the sheet's own controls, and the shown flag changes
 * only when the sheet reports back, so it also follows a sheet that closes by itself.
 */
import { useRef, useState, type ComponentRef } from 'react';
import type { TextInput } from 'react-native';
import { GifSelector } from '@/media/gifs/components/GifSelector';
import type { SheetControls } from '@/ui/modals';
import type { ComposerProps, SelectedGif } from './types';

/** The sheet in which a GIF is chosen. When it closes, writing goes on. */
export function useGifSheet(props: ComposerProps, onChosen: (gif: SelectedGif) => void) {
  const { textInputRef, gifModalProps } = props;
  const modal = useRef<SheetControls>(null);
  const searchInput = useRef<ComponentRef<typeof TextInput>>(null);
  const [showGifSelector, setShown] = useState(false);
  const close = () => modal.current?.close();

  const sheet = props.gifsEnabled ? (
    <GifSelector
      modalRef={modal}
      searchInputRef={searchInput}
      height={gifModalProps?.height ?? props.gifSelectorHeight}
      dismissKeyboardOnCancel={false}
      forceClose={close}
      onGifPress={(gif) => {
        onChosen(gif);
        close();
      }}
      onOpen={() => {
        setShown(true);
        gifModalProps?.onOpen?.();
      }}
      onClose={() => {
        setShown(false);
        gifModalProps?.onClose?.();
      }}
      // Not sooner: a closing sheet puts the keyboard away.
      onClosed={() => textInputRef?.current?.focus?.()}
    />
  ) : null;

  // Only an explicit false closes. No argument, true or a press event all open it. Without GIFs
  // enabled no sheet fills the ref, and the call does nothing.
  const toggleGifSelector = (isOpen?: unknown) => (isOpen === false ? close() : modal.current?.open());
  return { sheet, showGifSelector, close, toggleGifSelector };
}
