/*
 * Finds the group named by the route, follows the picture requests and builds the header for both
 * picture screens.
 */
import { useTranslation, type TextKey } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { ActionTypes } from '@/store/actionTypes';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useRequest } from '@/store/react/useRequest';
import { getGroup } from '../cache/selectors';
import { ManageHeader } from '../manage/components/ManageScreen';
import { useNextStep } from '../manage/wizard';

/** What the screens of a group's photo and of its cover share. The wizard moves on without a picture too. */
export const useGroupPicture = (
  { route, navigation }: ScreenInputs<'GroupManagePhoto'>,
  step: 'photo' | 'coverPhoto',
  title: TextKey,
) => {
  const { groupId, createForm, backLabel } = route.params;
  const { t } = useTranslation();
  const group = useAppSelector((state) => getGroup(state, groupId));
  // Both pictures' types are listed, as one hook serves the two screens.
  const { send, isSending, success } = useRequest([
    ActionTypes.GROUP_IMAGE_UPLOAD_SUCCESS,
    ActionTypes.GROUP_COVER_UPLOAD_SUCCESS,
    ActionTypes.DELETE_PHOTO_SUCCESS,
    ActionTypes.DELETE_COVER_SUCCESS,
  ]);
  const goOn = useNextStep(step, group, navigation);
  // Outside the wizard there is no button. Inside it, Next is faded until a picture is saved or
  // deleted. The arrow function keeps the press event out of goOn, which would take it for the
  // group.
  const action = createForm && { label: t('group:next'), onPress: () => goOn(), isFaded: !success };
  return {
    groupId,
    group,
    send,
    screen: { isBusy: isSending, header: <ManageHeader {...{ navigation, title, backLabel, action }} /> },
  };
};
