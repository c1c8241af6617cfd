/*
 * Lets the member choose the place of a post, and then its audience or its group. The place is
 * kept in local state, while privacy and group come in as props and each choice goes out through a
 * callback. A second state names the open sheet, so the list of places and the list of audiences
 * can't be open together. The second pill follows the place: a profile shows the privacy, a group
 * shows GroupSelect with its own sheet.
 */
import { useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, FadeIn } from 'react-native-reanimated';
import type { Group } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { dismissKeyboard } from '@/platform/keyboard';
import { OptionsBottomSheet } from '@/ui/filters/OptionsBottomSheet';
import type { IconRecord } from '@/ui/icons';
import { BottomSheetHeader, type SheetControls } from '@/ui/modals';
import { useLook } from '@/ui/theme/look';
import { getPostInIcon, getPrivacyIcon } from '../../icons';
import { ActivityPrivacyPicker } from '../../item/components/ActivityPrivacyPicker';
import { GroupSelect } from './GroupSelect';
import { Pill, pillStyles } from './Pill';

export type PostInTarget = 'profile' | 'group';

interface Props {
  /** What is chosen now: the form hands each choice back. */
  initialPrivacy: { value: string; text?: string };
  /** "group" where there is an initial group, else "profile". */
  initialPostIn?: PostInTarget;
  /** One that can't be taken back. */
  initialGroup?: Group | null;
  /** The chosen one. */
  group?: Group | null;
  /** Leaves only the privacy to choose. */
  disableSelection?: boolean;
  /**
   * Without this the list offers only the profile. It doesn't change the current place, so a post
   * that starts in a group still shows its group.
   */
  groupComponentEnabled?: boolean;
  /**
   * The key under which a replacement for the first button is looked up; without it the default
   * button is used.
   */
  hookApi?: 'addActivityScreenApi';
  /**
   * Attached only while the place is a group, since GroupSelect isn't mounted for a profile.
   */
  groupPickerRef?: Ref<SheetControls>;
  onSelectPostIn?: (target: PostInTarget) => void;
  onSelectPrivacy: (value: string) => void;
  onGroupSelected?: (group: Group | null) => void;
}

interface ButtonProps {
  disableSelection?: boolean;
  /**
   * Returns a handler instead of acting: `togglePostInOptions(true)` gives the function that opens
   * the list, and `togglePostInOptions(false)` the one that closes it. Calling it while rendering
   * is therefore harmless.
   */
  togglePostInOptions: (isShown: boolean) => () => void;
  icon?: IconRecord;
  label: string;
}

/**
 * Hiding for `disableSelection` happens in this default button. A custom one receives the same
 * flag and decides for itself.
 */
const PostInButton = ({ disableSelection, togglePostInOptions, icon, label }: ButtonProps) => {
  const { t } = useLook();
  if (disableSelection) return null;
  return <Pill name={t('activities:postIn')} icon={icon} label={label} onPress={togglePostInOptions(true)} />;
};

// A quadratic ease-out, as a curve that browsers know too.
const fadeIn = FadeIn.duration(400).easing(Easing.bezier(1 / 3, 2 / 3, 2 / 3, 1));

/** The pills that say where a post goes, and who sees it on a profile. */
export function PostInSelector(props: Props) {
  const { initialPrivacy: privacy, initialGroup, disableSelection, hookApi, onGroupSelected } = props;
  const { t, global, colors } = useLook();
  // The props count only on the first render; after that the place changes through `chooseTarget`
  // alone. With no `initialPostIn`, an initial group gives "group" and its absence gives
  // "profile".
  const [target, setTarget] = useState(props.initialPostIn ?? (initialGroup ? 'group' : 'profile'));
  // Undefined while both sheets are closed.
  const [sheet, setSheet] = useState<'postIn' | 'privacy'>();
  const targets: PostInTarget[] = props.groupComponentEnabled ? ['profile', 'group'] : ['profile'];

  const close = () => setSheet(undefined);
  const opening = (name: typeof sheet) => () => {
    dismissKeyboard();
    setSheet(name);
  };

  // Picking the current place again must change nothing, or it would drop the chosen group. A real
  // switch reports the place first and then clears the group, in both directions, so a post moved
  // to the profile doesn't keep the group it had.
  function chooseTarget({ value }: { value: PostInTarget }) {
    if (value === target) return;
    setTarget(value);
    props.onSelectPostIn?.(value);
    onGroupSelected?.(null);
  }

  // The animated view has the place as its key, so a switch mounts it anew and the fade plays
  // again; without the key only its content would change. GroupSelect loses its state with each
  // switch for the same reason. Its cross is left out when there is an initial group.
  return (
    <View style={styles.row}>
      <HookComponent
        Default={PostInButton}
        Custom={hookApi && getExternalCodeSetup()[hookApi].PostInComponent}
        {...{ disableSelection, colors, globalStyles: global, styles: pillStyles }}
        togglePostInOptions={(isShown: boolean) => (isShown ? opening('postIn') : close)}
        icon={getPostInIcon(target)}
        label={t(`actionModal:${target}`)}
      />
      <Animated.View key={target} entering={fadeIn}>
        {target === 'profile' ? (
          <Pill
            name={t('activities:audience')}
            icon={getPrivacyIcon(privacy.value)}
            label={privacy.text ?? ''}
            onPress={opening('privacy')}
          />
        ) : (
          <GroupSelect
            group={props.group ?? initialGroup}
            isRemovable={!initialGroup}
            disabled={disableSelection}
            pickerRef={props.groupPickerRef}
            onGroupSelected={onGroupSelected}
          />
        )}
      </Animated.View>
      <OptionsBottomSheet
        visible={sheet === 'postIn'}
        options={targets.map((value) => ({ value, text: t(`actionModal:${value}`), icon: getPostInIcon(value) }))}
        selectedOption={target}
        onSelect={chooseTarget}
        onRequestClose={close}
        renderHeader={() => <BottomSheetHeader title={t('activities:postIn')} onClose={close} />}
      />
      <ActivityPrivacyPicker
        visible={sheet === 'privacy'}
        selectedPrivacy={privacy.value}
        onRequestClose={close}
        onPrivacySelect={({ value }) => props.onSelectPrivacy(value)}
      />
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' } });
