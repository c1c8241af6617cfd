import { useTranslation, type TextKey } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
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
  const { updating, updated } = useAppSelector(({ singleGroup }) => singleGroup);
  const goOn = useNextStep(step, group, navigation);
  const action = createForm && { label: t('group:next'), onPress: goOn, isFaded: !updated };
  return {
    groupId,
    group,
    screen: { isBusy: updating, header: <ManageHeader {...{ navigation, title, backLabel, action }} /> },
  };
};
