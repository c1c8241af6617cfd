/*
 * Puts the options button on a post or comment. `ActivityOptionsMenu` builds the list of actions
 * from the post, the platform settings and the handlers. `ActivityMoreButton` turns such a list
 * into the button and its sheet header, and is exported for callers with a list of their own.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { escapeHtml } from '@/lib/escape';
import { getPlatformSettings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { MoreActionsButton, type ActionButtonSpec } from '@/ui/actionSheet';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { getAvatar } from '@/ui/images';
import { useLook } from '@/ui/theme/look';
import type { ActivityViewModel } from '../../viewModel';
import { activityActionButtons, type ActivityHandlers } from '../actionButtons';
import { ActionLine } from './ActionLine';

interface Props {
  item: ActivityViewModel;
  errorMessage?: string | null;
  lightMode?: boolean;
}

/** The three dots of a post or a comment. Their sheet says whose it is; guests have none. */
export function ActivityMoreButton({
  item,
  actionButtons,
  errorMessage,
  lightMode,
}: Props & { actionButtons: ActionButtonSpec[] }) {
  const { t, colors } = useLook();
  // `ActionLine` draws HTML, so the plain text made here is escaped whole: an ampersand in a
  // member's name shows as typed. `item.action` goes in as it is, being HTML already.
  const action = item.isSchedulePost
    ? escapeHtml(t('schedulePost:optionHeader', { name: item.user.name }))
    : item.action;
  const renderHtml = () => (
    <ActionLine action={action} color="#939597" linkColor={colors.textColor} lineHeight={17} numberOfLines={2} />
  );
  return (
    <GuestAuthWrapper actionOnGuestLogin="hide">
      <MoreActionsButton
        object={item}
        // Reporting replaces the row, and ends the sheet with it.
        itemKey={`activity ${item.id} ${item.reported}`}
        actionButtons={actionButtons}
        headerProps={{
          id: item.id,
          avatarSource: { uri: getAvatar(item.avatarUrl) },
          onClick: item.authorClick,
          renderHtml,
        }}
        errorMessage={errorMessage}
        color={lightMode ? colors.whiteColor : colors.textIconColor}
        touchableStyle={styles.atEnd}
      />
    </GuestAuthWrapper>
  );
}

/**
 * Handlers arrive as separate props, so `memo` compares them one by one and stable handlers spare
 * a redraw. Gathered into one new object per render, they would defeat it.
 */
export const ActivityOptionsMenu = memo(({ item, errorMessage, lightMode, ...handlers }: Props & ActivityHandlers) => {
  const settings = useAppSelector(getPlatformSettings);
  const actionButtons = activityActionButtons({ activity: item, settings, ...handlers });
  return (
    <ActivityMoreButton item={item} actionButtons={actionButtons} errorMessage={errorMessage} lightMode={lightMode} />
  );
});

/**
 * The automatic margin takes up the free space of a row and so pushes the button to its end.
 */
const styles = StyleSheet.create({ atEnd: { marginStart: 'auto' } });
