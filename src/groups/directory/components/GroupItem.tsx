/*
 * Draws one group as a card that opens the group when pressed. Below the title stands either the
 * text of an invitation or the group's status and member count. Members get a pill that opens a
 * sheet with the actions, and everyone else gets the actions as a row of buttons. The image
 * settings arrive as props, so the card itself doesn't read them from the store.
 */
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { ItemTitle } from '@/blog/posts/components/ItemTitle';
import type { GroupViewModel } from '@/store/viewModels';
import { ActionButtonsRow } from '@/ui/actionRow';
import type { ActionButtonSpec } from '@/ui/actionSheet';
import { useDebouncedPress } from '@/ui/buttons/DebouncedTouchable';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Icon } from '@/ui/icons';
import { FontManager, FontWeights, GUTTER } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { getGroupAvatarImage, type DefaultGroupImageSettings } from '../../cache/images';
import { groupInviteDescription, type GroupInviteViewModel } from '../../invites/viewModel';
import { groupMembersCountTranslation, groupStatusTranslation } from '../../texts';
import { GroupActionSheet } from './GroupActionSheet';
import { GroupAvatar } from './GroupAvatar';

export interface GroupItemProps extends Look, DefaultGroupImageSettings {
  /**
   * The invitation's fields are optional because the same card serves plain groups; they are read
   * only when `isInvite` is set. `onClick` isn't part of the view model and has to be added by
   * whoever renders the card.
   */
  item: GroupViewModel & Partial<GroupInviteViewModel> & { onClick: () => unknown };
  actions: ActionButtonSpec[];
  /** The card stands for an invitation to the group. */
  isInvite?: boolean;
  disableGroupAvatarUpload?: boolean;
}

/**
 * Without a role the pill shows just the check mark, so the accessibility label falls back to the
 * translated membership text.
 */
const RolePill = ({ item, actions }: GroupItemProps) => {
  const { t, global, colors } = useLook();
  return (
    <GroupActionSheet
      group={item}
      actionButtons={actions}
      touchableStyle={[global.wrappedButton, styles.pill, { backgroundColor: colors.labelBgColor }]}
      accessibilityLabel={item.role || t('group:isMember')}
    >
      <Icon
        icon={{ fontIconName: 'check', weight: 400 }}
        size={16}
        tintColor={colors.labelTextColor}
        rtlStyleFix="handled"
      />
      {item.role ? (
        <Text style={[global.wrappedTextButtonLabel, { color: colors.labelTextColor }]}>{item.role}</Text>
      ) : null}
    </GroupActionSheet>
  );
};

const Buttons = ({ item, actions }: GroupItemProps) => {
  const { t, global, colors } = useLook();
  // The height passes through the font adjustment, so it is worked out here and not in the
  // stylesheet.
  const answer = { ...styles.answer, height: FontManager.applyFontHeightAdjustment(36, 'bodyText') };
  // The shape is picked by a word inside the button's label, so the label must still contain the
  // translation key at this point. A label with neither word gets the plain button.
  const shapeOf = ({ label }: ActionButtonSpec) => {
    // The two answers share the row as 0.65 to 1: accepting takes about 39% of the free width and
    // rejecting about 61%.
    if (label.includes('acceptInvite')) return [answer, styles.accept];
    return label.includes('cancelInvite')
      ? [answer, styles.reject, { borderColor: colors.borderColor }]
      : styles.button;
  };
  // Each button's own style comes last in the array and so overrides the shape chosen above.
  return (
    <GuestAuthWrapper>
      <ActionButtonsRow
        object={item}
        actionButtons={actions.map((button) => ({
          ...button,
          style: [global.wrappedTextButton, shapeOf(button), button.style],
        }))}
        hideIcons
        color={colors.labelTextColor}
        textStyle={[{ fontSize: global.wrappedTextButtonLabel.fontSize }, styles.label]}
        buttonStyle={[styles.plain, { backgroundColor: colors.labelBgColor }]}
        {...{ t, global, colors }}
      />
    </GuestAuthWrapper>
  );
};

/** A group's card. */
export const GroupItem = (props: GroupItemProps) => {
  const { item, actions, isInvite, disableGroupAvatarUpload } = props;
  const { t, global } = useLook(props);
  // One handler serves both the whole card and the texts inside it.
  const open = useDebouncedPress(item.onClick);
  // Only the avatar settings are passed, since the cover settings play no part in choosing an
  // avatar.
  const source = getGroupAvatarImage(item, {
    defaultAvatarType: props.defaultGroupAvatarType,
    defaultCustomAvatarImage: props.defaultCustomGroupAvatar,
  });
  // An invitation never gets the pill, even if the group already counts the user as a member, so
  // its answer buttons stay reachable.
  const hasPill = item.isMember && !isInvite;

  // A member's pill is shown even when there are no actions, whereas the row of buttons needs at
  // least one. With neither, the container is left out together with its top margin.
  return (
    // A screen reader can't reach buttons inside a button, so for it only the texts open the group.
    <TouchableOpacity accessible={false} activeOpacity={1} onPress={open} style={styles.card}>
      {!disableGroupAvatarUpload && <GroupAvatar source={source} size={88} radius={14} />}
      <View style={[styles.column, global.bottomBorder]}>
        <TouchableOpacity accessibilityRole="button" activeOpacity={0.6} onPress={open} style={styles.texts}>
          <ItemTitle global={global}>{item.title}</ItemTitle>
          {isInvite ? (
            <>
              {groupInviteDescription(item, t, global, styles.invitedBy)}
              {item.inviteMessage ? (
                <Text style={[global.groupInviteMessageText, styles.message]}>{item.inviteMessage}</Text>
              ) : null}
            </>
          ) : (
            <View style={[global.row, styles.meta]}>
              <Text style={global.itemMeta}>{groupStatusTranslation(t, item)}</Text>
              <View style={global.dotSep} />
              <Text style={global.itemMeta}>{groupMembersCountTranslation(t, item)}</Text>
            </View>
          )}
        </TouchableOpacity>
        {(hasPill || actions.length > 0) && (
          // The list reuses cards for other groups, which must not inherit a spinner.
          <View key={item.id} style={styles.buttons}>
            {hasPill ? <RolePill {...props} /> : <Buttons {...props} />}
          </View>
        )}
      </View>
    </TouchableOpacity>
  );
};

/**
 * The column's minimum height is the avatar's 88 plus the 15 of bottom padding, 103 in all, which
 * keeps the border below the avatar when the texts are short. A different avatar size has to be
 * changed in both places.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: 14, marginTop: 15, paddingHorizontal: GUTTER },
  column: { flex: 1, minHeight: 88 + 15, paddingBottom: 15 },
  texts: { gap: 4 },
  meta: { flexWrap: 'wrap' },
  invitedBy: { flex: undefined, marginRight: 0 },
  message: { marginTop: 5 },
  buttons: { marginTop: 16 },
  pill: { alignSelf: 'flex-start', flexDirection: 'row', gap: 4 },
  plain: { marginStart: 0 },
  button: { marginEnd: 10 },
  answer: { minHeight: 0, borderRadius: 8 },
  accept: { flex: 0.65, marginEnd: 8 },
  reject: { flex: 1, borderWidth: StyleSheet.hairlineWidth },
  label: { fontWeight: FontWeights.bold },
});
