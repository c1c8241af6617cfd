/*
 * Puts a button in the header that leads to two things: choosing a time for the post, or the
 * screen of scheduled posts. One state value says whether the options, the picker or nothing is
 * shown, so each step replaces the one before. A chosen date goes out through `onChange` and comes
 * back as `schedule`, which then changes the button's icon and its spoken label.
 */
import { useNavigation } from '@react-navigation/native';
import { useState, type ComponentProps } from 'react';
import type { Id } from '@/lib/id';
import { openScreen } from '@/navigation';
import { dismissKeyboard } from '@/platform/keyboard';
import { OptionsBottomSheet, type SheetOption } from '@/ui/filters/OptionsBottomSheet';
import { IconButton } from '@/ui/icons';
import { BottomModal } from '@/ui/modals';
import { withChoice } from '@/ui/pickers';
import { useLook } from '@/ui/theme/look';
import { SchedulePostPicker } from './SchedulePostPicker';
import { useWriteDate } from './useWriteDate';

/**
 * Everything but `visible` goes on to the picker. Its `onClose` also serves the modal's own
 * request to close, so both ways out end in the same place.
 */
const SchedulePostModal = ({
  visible,
  ...picker
}: ComponentProps<typeof SchedulePostPicker> & { visible: boolean }) => (
  <BottomModal visible={visible} onRequestClose={picker.onClose} modalProps={{ isTopOnly: true }}>
    <SchedulePostPicker {...picker} />
  </BottomModal>
);

interface Props {
  /**
   * Null means that the post isn't scheduled.
   */
  schedule: Date | null;
  onChange: (schedule: Date | null) => void;
  /**
   * Only passed on to the screen of scheduled posts.
   */
  groupId?: Id;
}

/** The clock in the post editor's header. */
export function SchedulePostButton({ schedule, onChange, groupId }: Props) {
  const { t, colors } = useLook();
  const write = useWriteDate();
  const navigation = useNavigation();
  const [shown, setShown] = useState<'options' | 'picker'>();
  const close = () => setShown(undefined);
  // Closes first, because this button can stay mounted beneath the new screen and would still show
  // its sheet on the way back. Both the options and the picker's link come through here.
  const viewAll = () => {
    close();
    openScreen(navigation, 'ScheduleActivitiesScreen', { groupId });
  };
  // `onSelect` below tests only for "schedulePost" and sends any other value to `viewAll`, so a
  // third option would need a branch of its own.
  const options: SheetOption[] = [
    { value: 'schedulePost', text: t('activities:schedulePost'), icon: { fontIconName: 'calendar', weight: 400 } },
    {
      value: 'viewSchedulePosts',
      text: t('activities:viewSchedulePosts'),
      icon: { fontIconName: 'pencil', weight: 400 },
    },
  ];
  return (
    <>
      <IconButton
        aria-label={withChoice(t('activities:schedulePost'), schedule ? write(schedule, 'LLL') : undefined)}
        icon={{ fontIconName: schedule ? 'calendar' : 'clock', weight: 300 }}
        size={24}
        hitSlop={6}
        rtlStyleFix="handled"
        tintColor={colors.headerIconColor}
        pressHandler={() => {
          dismissKeyboard();
          setShown('options');
        }}
      />
      <OptionsBottomSheet
        visible={shown === 'options'}
        options={options}
        onRequestClose={close}
        onSelect={({ value }: SheetOption) => (value === 'schedulePost' ? setShown('picker') : viewAll())}
      />
      <SchedulePostModal
        visible={shown === 'picker'}
        schedule={schedule}
        onViewAll={viewAll}
        onClose={close}
        onDone={(chosen) => {
          // Also receives null when the schedule is cleared. The picker doesn't close itself after
          // `onDone`, so that is done here.
          onChange(chosen);
          close();
        }}
      />
    </>
  );
}
