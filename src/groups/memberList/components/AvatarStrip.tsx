import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import type { MemberRecord } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { useToUserBasedOnSettings } from '@/navigation';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Avatar, useProfileImageSource } from '@/ui/images';
import { DEVICE_WIDTH, GUTTER } from '@/ui/theme';

export const FACE = 32;
const MOST_PLACES = 8;

export const Face = ({ member, size = FACE }: { member: Pick<MemberRecord, 'avatar_urls'>; size?: number }) => (
  <Avatar size={size} source={useProfileImageSource(member)} />
);

interface PlaceProps {
  label: string;
  onPress: () => unknown;
  children: ReactNode;
}

/** One place in the strip. */
export const StripButton = ({ label, onPress, children }: PlaceProps) => (
  <DebouncedTouchable accessibilityLabel={label} onPress={onPress} hitSlop={{ top: 6, bottom: 6, left: 4, right: 4 }}>
    {children}
  </DebouncedTouchable>
);

interface Props {
  members: MemberRecord[];
  /** Stands after the faces. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A row of faces, each of which opens its profile. */
export const AvatarStrip = ({ members, children, style }: Props) => {
  const openProfile = useToUserBasedOnSettings(useNavigation());
  return (
    <View style={[styles.row, style]}>
      {members.map((member) => (
        <StripButton key={member.id} label={titleTrim(member.name)} onPress={() => openProfile(null, member)}>
          <Face member={member} />
        </StripButton>
      ))}
      {children}
    </View>
  );
};

// On a narrow phone the faces move closer, so that the last place, which leads to all members, is whole.
const gap = Math.min(8, (DEVICE_WIDTH - 2 * GUTTER - MOST_PLACES * FACE) / (MOST_PLACES - 1));

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap } });
