import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { getCurrentUserId } from '@/members/users/selectors';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useLook } from '@/ui/theme/look';
import { withDefaultGroupImageSettings } from '../../cache/images';
import { GroupItem, type GroupItemProps } from './GroupItem';

/** `GroupItem` or the customer's own card, with all that the slot promises. */
export const GroupCard = withDefaultGroupImageSettings((props: GroupItemProps & { index: number }) => (
  <HookComponent
    Default={GroupItem}
    Custom={getExternalCodeSetup().groupsListHooksApi.GroupItemComponent}
    {...useLook()}
    {...props}
    currentUserId={useAppSelector(getCurrentUserId)}
    disableGroupAvatarUpload={useAppSelector((state) =>
      Boolean(getPlatformSettings(state)[Settings.DISABLE_GROUP_AVATAR_UPLOAD]),
    )}
  />
));
