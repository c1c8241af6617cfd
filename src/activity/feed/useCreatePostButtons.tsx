/*
 * Builds the controls that open the editor for a new post. The hook settles whether the member may
 * post, then returns a press handler and a renderer for the title, and a ready element for the
 * navigation bar. Both ways open the same screen with the same `submit`, but the title passes
 * `parent` and the bar passes `groupId`.
 */
import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import type { MemberRecord } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { memberHasPermission, Permissions } from '@/members/permissions';
import { openScreen } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { IconButton } from '@/ui/icons';
import { useTheme, type ThemeColors } from '@/ui/theme';
import type { ActivityPageType } from '../constants';
import { useSubmitPost } from './useSubmitPost';

interface PencilProps {
  canCreateActivity: boolean;
  onPress: () => void;
  colors: ThemeColors;
}

function Pencil({ canCreateActivity, onPress, colors }: PencilProps) {
  const { t } = useTranslation();
  // The return comes after the hook, since hooks have to run in the same order on each render.
  if (!canCreateActivity) return null;
  return (
    <GuestAuthWrapper>
      <IconButton
        icon={{ fontIconName: 'pencil', weight: 200 }}
        size={24}
        tintColor={colors.headerIconColor}
        pressHandler={onPress}
        accessibilityLabel={t('activities:createPostHeaderTitle')}
        hitSlop={10}
        touchableStyle={styles.pencil}
      />
    </GuestAuthWrapper>
  );
}

export interface PostingInputs {
  /** Overrides the member's permission. */
  canCreateActivity?: boolean;
  /**
   * Like `hideNewActivityButton`, this removes the pencil from the navigation bar only; the
   * title's handler and renderer are still returned.
   */
  disablePosting?: boolean;
  hideNewActivityButton?: boolean;
  groupId?: Id;
  profileUser?: MemberRecord;
}

/** The two ways to a new post: beside the large title, and in the navigation bar. */
export function useCreatePostButtons(inputs: PostingInputs, parent: ActivityPageType) {
  const { groupId, profileUser } = inputs;
  const navigation = useNavigation();
  const { colors } = useTheme();
  const submit = useSubmitPost();
  // Only an explicit `false` denies, so an undefined permission counts as permitted.
  const isPermitted = useAppSelector((state) => memberHasPermission(state)(Permissions.canCreateActivity) !== false);
  // With `??` a passed `false` is kept, so a caller can deny a member who has the permission as
  // well as allow one who lacks it.
  const canCreateActivity = inputs.canCreateActivity ?? isPermitted;
  const isInBar = canCreateActivity && !inputs.disablePosting && !inputs.hideNewActivityButton;

  // The handlers and the bar's element keep their identity until a listed value changes. The
  // custom component is read inside, so one that is registered later is picked up only at the next
  // such change.
  return useMemo(() => {
    const pencil = { canCreateActivity, colors };
    const fromTitle = () => openScreen(navigation, 'ActivitiesCreatePostScreen', { submit, parent, profileUser });
    const fromBar = () => openScreen(navigation, 'ActivitiesCreatePostScreen', { submit, groupId, profileUser });
    const { HeaderActionComponent } = getExternalCodeSetup().activitiesScreenApi;
    return {
      headerAction: fromTitle,
      // The permission is passed on rather than checked here: `Pencil` draws nothing when it is
      // false.
      renderHeaderAction: () => (
        <HookComponent Default={Pencil} Custom={HeaderActionComponent} {...pencil} onPress={fromTitle} />
      ),
      headerRight: isInBar ? <Pencil {...pencil} onPress={fromBar} /> : undefined,
    };
  }, [canCreateActivity, isInBar, colors, navigation, submit, parent, groupId, profileUser]);
}

const styles = StyleSheet.create({ pencil: { padding: 0 } });
