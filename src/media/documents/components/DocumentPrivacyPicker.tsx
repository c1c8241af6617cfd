import { useEffect, useEffectEvent } from 'react';
import { useDispatch } from 'react-redux';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AudienceBottomSheet, type SheetOption } from '@/ui/filters';
import type { GlyphName } from '@/ui/icons';
import { documentsActions } from '../actions';
import { getDetails, getPrivacyOptions } from '../selectors';

const glyphs: Record<string, GlyphName> = {
  public: 'globe',
  loggedin: 'users',
  onlyme: 'lock-alt',
  friends: 'user-friends-alt',
  grouponly: 'user-friends',
};
export const getPrivacyIcon = (value: string) => ({ fontIconName: glyphs[value], weight: 400 });

interface Props {
  visible: boolean;
  selectedPrivacy?: string;
  onPrivacySelect: (option: SheetOption) => unknown;
  onRequestClose: () => unknown;
}

export const DocumentPrivacyPicker = (props: Props) => {
  const dispatch = useDispatch();
  const options = useAppSelector(getPrivacyOptions);
  const hasFailed = useAppSelector((state) => Boolean(getDetails(state).errorMessage));
  const detailsRequest = () => dispatch(documentsActions.documentsDetailsRequest());

  const retry = useEffectEvent(() => hasFailed && detailsRequest());
  useEffect(() => {
    if (props.visible) retry();
  }, [props.visible]);

  return (
    <AudienceBottomSheet
      {...props}
      privacyOptions={options}
      getPrivacyIcon={getPrivacyIcon}
      detailsRequest={detailsRequest}
    />
  );
};
