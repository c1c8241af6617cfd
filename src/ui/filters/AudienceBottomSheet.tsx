import { useEffect, useEffectEvent } from 'react';
import type { IconRecord } from '../icons';
import { useLook, type Look } from '../theme/look';
import { BottomSheetHeader } from '../modals';
import { OptionsBottomSheet, type SheetOption } from './OptionsBottomSheet';

interface Props extends Look {
  visible: boolean;
  onRequestClose: () => unknown;
  /** What the site offers, by the value that it takes. */
  privacyOptions?: Record<string, string>;
  options?: unknown;
  onPrivacySelect: (option: SheetOption) => unknown;
  selectedPrivacy?: string;
  getPrivacyIcon: (value: string) => IconRecord | undefined;
  /** Loads the site's options. */
  detailsRequest?: () => unknown;
}

/** Lets a member choose who sees an item. */
export const AudienceBottomSheet = (props: Props) => {
  const { privacyOptions = {}, getPrivacyIcon, onRequestClose } = props;
  const look = useLook(props);

  const askForOptions = useEffectEvent(() => {
    if (!props.options && !Object.keys(privacyOptions).length) props.detailsRequest?.();
  });
  // Again with each opening, since the first request may have failed.
  useEffect(() => askForOptions(), [props.visible]);

  return (
    <OptionsBottomSheet
      {...look}
      visible={props.visible}
      onRequestClose={onRequestClose}
      options={Object.entries(privacyOptions).map(([value, text]) => ({ value, text, icon: getPrivacyIcon(value) }))}
      selectedOption={props.selectedPrivacy}
      onSelect={props.onPrivacySelect}
      renderHeader={(close) => (
        <BottomSheetHeader
          global={look.global}
          colors={look.colors}
          title={look.t('activities:audience')}
          onClose={close}
        />
      )}
    />
  );
};
