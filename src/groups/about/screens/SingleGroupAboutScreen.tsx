/*
 * Shows the about page of the group whose id is in the route. The group comes from the cache, or
 * from a request when it isn't there, with a spinner or a retry page in its place meanwhile. About
 * then lays out the sections, and those for the description, the members and the parent stay out
 * when they have nothing to show. One openMembers callback, made in About, serves the organizers,
 * the circle after the faces and the button below them.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useReport } from '@/activity/reporting';
import { encodeEnt, titleTrim } from '@/lib/text';
import type { Navigation, ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { GroupViewModel } from '@/store/viewModels';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { BackHeader } from '@/ui/header/BackHeader';
import { Icon } from '@/ui/icons';
import { FailedPage } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { getGroup } from '../../cache/selectors';
import { getHeaderElements, getTabs } from '../../group/selectors';
import { IconTextButton } from '../../header/IconTextButton';
import { AvatarStrip, FACE, StripButton } from '../../memberList/components/AvatarStrip';
import { useMemberSnapshot } from '../../memberList/useMemberSnapshot';
import { openGroup, openMemberList } from '../../openScreens';
import { useGroupViewModel } from '../../useGroupViewModel';
import { Description } from '../components/Description';
import { Facts } from '../components/Facts';
import { restLabel } from '../restLabel';
import { useFetchedGroup } from '../useFetchedGroup';

/**
 * The border divides a section from the one above it, so the first goes without. A section without
 * a title, such as the parent's, has no heading either.
 */
const Section = ({ title, isFirst, children }: { title?: string; isFirst?: boolean; children: ReactNode }) => {
  const { global } = useLook();
  return (
    <View style={[styles.section, !isFirst && global.topBorder]}>
      {title ? (
        <Text role="heading" style={global.sectionHeader}>
          {title}
        </Text>
      ) : null}
      {children}
    </View>
  );
};

/**
 * Used for the cut of the list and for the count of the rest, so that faces and number add up to
 * the group's size.
 */
const MOST_FACES = 7;

const Members = ({ group, openMembers }: { group: GroupViewModel; openMembers: () => void }) => {
  const { t, global, colors } = useLook();
  const { members } = useMemberSnapshot(group.id);
  // With 20 members the rest is 13 and the circle reads "+13"; with 1207 it is 1200, which reads
  // "+1K" in the smaller type. Seven members or fewer leave nothing above 0, and a count that
  // isn't a number fails the same test, so no circle is drawn.
  const rest = Number(group.membersCount) - MOST_FACES;
  // Stands after the hooks, which have to run in the same order on each render.
  if (!members.length) return null;
  return (
    <Section title={t(members.length > 1 ? 'groups:members' : 'groups:member')}>
      <AvatarStrip members={members.slice(0, MOST_FACES)}>
        {rest > 0 && (
          <StripButton label={t('groups:plusMembersCount', { count: rest })} onPress={openMembers}>
            <View style={[styles.rest, { borderColor: colors.borderColor }]}>
              <Text style={[global.textMeta, styles.count, { fontSize: rest < 1000 ? 12 : 10 }]}>
                {restLabel(rest)}
              </Text>
            </View>
          </StripButton>
        )}
      </AvatarStrip>
      <IconTextButton isSecondary label={t('common:showAll')} after="angle-right" onPress={openMembers} />
    </Section>
  );
};

const Parent = ({ group, navigation }: { group: GroupViewModel; navigation: Navigation }) => {
  const { global, colors } = useLook();
  // Asked for even when it is cached: the parent may be hidden from this member by now.
  const { record: parent } = useFetchedGroup(group.parentId);
  // No record means that the group has no parent, that the request is still under way or that it
  // failed. The path is left out in each case, without an error, as the page is of use without it.
  if (!parent) return null;
  return (
    <Section>
      <View style={[global.row, styles.path]}>
        <DebouncedTouchable onPress={() => openGroup(navigation, parent)} hitSlop={12}>
          <Text style={[global.textGroupBreadCrumb, { color: colors.linkColor }]}>
            {titleTrim(encodeEnt(parent.name))}
          </Text>
        </DebouncedTouchable>
        <Icon icon={{ fontIconName: 'angle-right', weight: 400 }} size={16} tintColor={colors.descLightTextColor} />
        <Text style={global.textGroupBreadCrumb}>{group.title}</Text>
      </View>
    </Section>
  );
};

/**
 * Mounted only once there is a group, so its hooks can use group.id without a check.
 */
const About = ({ group, navigation }: { group: GroupViewModel; navigation: Navigation }) => {
  const { t } = useLook();
  const elements = useAppSelector(getHeaderElements);
  const tabs = useAppSelector((state) => getTabs(state, group.id));
  const report = useReport('groups');
  const openMembers = () => openMemberList(navigation, group, tabs);
  return (
    <>
      <Section isFirst title={t('groups:about')}>
        <Facts {...{ group, elements, openMembers }} />
        {group.can_report && (
          <GuestAuthWrapper>
            <IconTextButton
              isSecondary
              label={titleTrim(group.report_button_text) || t('profile:filterReport')}
              after="angle-right"
              onPress={() => report(group.id, group)}
            />
          </GuestAuthWrapper>
        )}
      </Section>
      {elements.includes('group-description') && group.content !== '' && (
        <Section title={t('groups:description')}>
          <Description {...{ group, navigation }} />
        </Section>
      )}
      <Members {...{ group, openMembers }} />
      <Parent {...{ group, navigation }} />
    </>
  );
};

export default function SingleGroupAboutScreen({ route, navigation }: ScreenInputs<'SingleGroupAboutScreen'>) {
  const { id } = route.params;
  const { t, colors } = useLook();
  const { bottom } = useSafeAreaInsets();
  // Read through a selector, so a change of the cached group shows here while the screen is open.
  const cached = useAppSelector((state) => getGroup(state, id));
  // Passing undefined for a cached group keeps the hook from requesting. Should the group reach
  // the cache while a request is under way, the id turns undefined and the hook's cleanup cancels
  // that request.
  const { record, hasFailed, retry } = useFetchedGroup(cached ? undefined : id);
  // The cached group goes before the fetched one, as the fetched record is a copy that store
  // updates don't reach.
  const group = useGroupViewModel(cached ?? record);
  // Retry only sets hasFailed back to false. The hook's effect depends on that flag, so it runs
  // again and sends a new request, with the spinner back in the meantime.
  const standIn = hasFailed ? <FailedPage onRetry={retry} /> : <SpinnerRow />;

  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <BackHeader navigation={navigation} backText={t('groups:aboutGroup')} />
      <ScrollView contentContainerStyle={{ paddingHorizontal: GUTTER, paddingBottom: bottom }}>
        {group ? <About {...{ group, navigation }} /> : standIn}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  section: { gap: GUTTER, paddingVertical: 20 },
  rest: {
    width: FACE,
    height: FACE,
    borderRadius: FACE / 2,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // The sign stands before the number in every language.
  count: { writingDirection: 'ltr' },
  path: { flexWrap: 'wrap', gap: 4 },
});
