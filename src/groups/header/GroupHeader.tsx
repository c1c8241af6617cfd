/*
 * Draws the top of a group's screen from the group's view model and the site's settings.
 * `GroupHeader` reads the settings, shortens the description and lays out the parts in a fixed
 * order, some of them through `HookComponent` with a slot for custom code. The cover and the
 * details draw what they are given, while the strip of members reads its own snapshot and asks for
 * the members itself, provided that the group's content is visible.
 */
import { useCallback, useEffect, useMemo } from 'react';
import { StyleSheet, Text, View, type ImageSourcePropType, type StyleProp, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';
import type { GroupTab } from '@/api/records';
import { truncateHtml } from '@/content/html/sanitize';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { shortContent } from '@/lib/text';
import { getPlatformSettings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { GroupViewModel } from '@/store/viewModels';
import { Icon } from '@/ui/icons';
import { AppImage } from '@/ui/images';
import { LoadingPlaceholder } from '@/ui/loaders';
import { useRetryOnline } from '@/ui/react/useRetryOnline';
import { GUTTER, WHITE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { getHeaderElements } from '../group/selectors';
import { groupMembersRequested } from '../memberList/actions';
import { AvatarStrip, Face, FACE, StripButton } from '../memberList/components/AvatarStrip';
import { useMemberSnapshot } from '../memberList/useMemberSnapshot';
import { openMemberList } from '../openScreens';
import { groupMembersCountTranslation, groupStatusTranslation } from '../texts';
import { HeaderButtons, type HeaderButtonsInputs } from './HeaderButtons';

/**
 * `GroupHeader` hands these on whole to `Members` and `HeaderButtons`.
 */
interface Props extends HeaderButtonsInputs {
  /**
   * Goes to the slot `ParentGroupBar` alone, which has no default.
   */
  parentGroup?: GroupViewModel;
  /**
   * The strip of members passes them on when it opens the full list.
   */
  tabs: GroupTab[];
  /** An address, or a picture that comes with the app. */
  source?: string | ImageSourcePropType;
  /** The member may see what is inside the group. */
  isVisible: boolean;
}

/**
 * An address fills the cover at full strength. Any other source, and a missing one too, gets the
 * theme's colour behind it, which shines through the picture's opacity of 0.8.
 */
const Cover = ({ source }: Pick<Props, 'source'>) => {
  const { colors } = useLook();
  const isAddress = typeof source === 'string';
  return (
    <View style={[styles.cover, !isAddress && { backgroundColor: colors.coverImageBg }]}>
      <AppImage
        source={isAddress ? { uri: source } : source}
        resizeMode="cover"
        style={[styles.picture, !isAddress && styles.dimmed]}
      />
    </View>
  );
};

interface DetailsProps {
  group: GroupViewModel;
  showGroupType: boolean;
  headerStyle?: string;
  styles: { container: StyleProp<ViewStyle> };
}

/**
 * Taking `container` out of the `styles` prop right here keeps the name `styles` free for the
 * module's own sheet.
 */
const Details = ({ group, showGroupType, headerStyle, styles: { container } }: DetailsProps) => {
  const { t, global } = useLook();
  // Any other value, or none, puts the texts at the start.
  const isCentered = headerStyle === 'centered';
  return (
    <View style={[container, isCentered ? styles.centered : styles.atStart]}>
      <Text role="heading" style={[global.textHeaderTitle, styles.title, isCentered && styles.centeredText]}>
        {group.title}
      </Text>
      <Text style={[global.textHeaderMeta, isCentered && styles.centeredText]}>
        {`${groupStatusTranslation(t, group, showGroupType)} • ${groupMembersCountTranslation(t, group, true)}`}
      </Text>
    </View>
  );
};

/**
 * Limits the faces, with the one on the button included, and is also the number of placeholders.
 */
const MOST_FACES = 8;

const Members = ({ group, tabs, navigation, isVisible }: Props) => {
  const { t } = useLook();
  const dispatch = useDispatch();
  const { members, isLoading } = useMemberSnapshot(group.id);
  // Changes with the group and with `isVisible`, so the effect below asks again as soon as a
  // member gains access.
  const load = useCallback(() => {
    if (isVisible) dispatch(groupMembersRequested('all', {}, false, '', String(group.id)));
  }, [dispatch, isVisible, group.id]);
  useEffect(load, [load]);
  // Once there are members, no retry is handed over.
  useRetryOnline(members.length ? undefined : load);

  // `slice` makes a copy, so `pop` leaves the snapshot alone. Of 12 members, 8 are taken: 7 become
  // plain faces and the eighth lies under the button that opens the full list. A single member
  // gives just the button, and with none `last` is undefined.
  const faces = members.slice(0, MOST_FACES);
  const last = faces.pop();
  // Without access nothing is requested, but members that are already known still show. This
  // return has to stay below the hooks, which must run in every render.
  if (!isVisible && !last) return null;
  return (
    <AvatarStrip members={faces} style={styles.strip}>
      {last && (
        <StripButton label={t('common:showAll')} onPress={() => openMemberList(navigation, group, tabs)}>
          <Face member={last} />
          <View style={styles.more}>
            <Icon icon={{ fontIconName: 'ellipsis-h', weight: 300 }} size={20} tintColor={WHITE_COLOR} />
          </View>
        </StripButton>
      )}
      {isLoading &&
        Array.from({ length: MOST_FACES }, (_, at) => <LoadingPlaceholder key={at} type="avatar" size={FACE} />)}
    </AvatarStrip>
  );
};

/**
 * Defined outside the component, so each render passes the same object.
 */
const detailStyles = { container: { gap: 4, marginBottom: GUTTER, paddingHorizontal: GUTTER } };
const parentBarStyles = { container: { marginTop: 15 } };

/** The top of a group's screen: cover, name, members and buttons. Custom code may replace or surround each part. */
export const GroupHeader = (props: Props) => {
  const { group, parentGroup, source } = props;
  const { socialGroupSingleApi: slots } = getExternalCodeSetup();
  const { t, global, colors } = useLook();
  const headerStyle = useAppSelector((state): string | undefined => getPlatformSettings(state).group_header_style);
  // Picks a boolean, so a new array with the same answer gives an equal result.
  const showGroupType = useAppSelector((state) => getHeaderElements(state).includes('group-type'));
  // The plain text is made from the shortened HTML, so both forms come from the same excerpt. They
  // are meant for the details' slot; the default `Details` doesn't read them.
  const truncated = useMemo(() => {
    const html = truncateHtml(group.contentRendered, 60);
    return { html, text: shortContent(html) };
  }, [group.contentRendered]);
  // What each slot receives, whatever else is added for it.
  const shared = { global, colors, group };

  return (
    <>
      <View style={{ backgroundColor: colors.bodyFrontBg }}>
        <HookComponent Custom={slots.BeforeDetailsComponent} {...shared} />
        <Cover source={source} />
        <HookComponent
          Default={Details}
          Custom={slots.GroupDetailsComponent}
          {...shared}
          {...{ t, truncated, showGroupType, headerStyle }}
          styles={detailStyles}
        />
        <HookComponent Custom={slots.AfterDetailsComponent} {...shared} />
        <Members {...props} />
        <View style={[global.screenHeaderBottom, styles.buttons]}>
          <HeaderButtons {...props} />
        </View>
        <HookComponent Custom={slots.ParentGroupBar} {...shared} {...{ t, parentGroup }} styles={parentBarStyles} />
      </View>
      <HookComponent Custom={slots.AfterProfileHeader} {...shared} />
    </>
  );
};

/**
 * `strip` has a fixed height, so the parts below don't move when the faces arrive. In `more`,
 * `inset: 0` stretches the dark layer over the last face, and a radius of half of `FACE` makes it
 * round.
 */
const styles = StyleSheet.create({
  cover: { width: '100%', aspectRatio: 16 / 9 },
  picture: { width: '100%', height: '100%' },
  dimmed: { opacity: 0.8 },
  title: { marginTop: GUTTER },
  centered: { alignItems: 'center' },
  centeredText: { textAlign: 'center' },
  atStart: { alignItems: 'flex-start' },
  strip: { height: FACE, marginBottom: GUTTER, paddingHorizontal: GUTTER },
  more: {
    position: 'absolute',
    inset: 0,
    borderRadius: FACE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.4)',
  },
  buttons: { marginBottom: GUTTER, paddingHorizontal: GUTTER },
});
