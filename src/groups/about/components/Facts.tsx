/*
 * Draws the rows of facts about a group. The member count shows for each group, while the other
 * rows depend on the names in elements, and the activity row also on there being a date. Fact
 * gives the rows a common shape, an icon or picture with texts beside it, and Organizers puts its
 * own text into that shape so that it can measure and shorten a long list of names.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { GroupOrganizer } from '@/api/records';
import { titleTrim } from '@/lib/text';
import type { GroupViewModel } from '@/store/viewModels';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon, type GlyphName } from '@/ui/icons';
import { useFormatDate } from '@/ui/react/useFormatDate';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { Face } from '../../memberList/components/AvatarStrip';

interface FactProps {
  /** A glyph, or a picture in its place. */
  glyph?: GlyphName;
  picture?: ReactNode;
  title?: string;
  description?: string;
  children?: ReactNode;
}

/**
 * An empty title or description leaves no gap, as nothing is rendered for it. Organizers relies on
 * this when it passes its text as children.
 */
const Fact = ({ glyph, picture, title, description, children }: FactProps) => {
  const { global, colors } = useLook();
  return (
    <View style={styles.fact}>
      <View style={styles.icon}>
        {picture ?? (
          <Icon icon={{ fontIconName: glyph, weight: 400 }} size={20} tintColor={colors.descLightTextColor} />
        )}
      </View>
      <View style={styles.texts}>
        {title ? <Text style={[global.text, styles.title]}>{title}</Text> : null}
        {description ? <Text style={[global.textMeta, styles.description]}>{description}</Text> : null}
        {children}
      </View>
    </View>
  );
};

/**
 * The line height of a title and also the height of the icon's box, which keeps the icon centred
 * on the first line. The measuring in Organizers counts in it too.
 */
const LINE = 24;

const Organizers = ({ organizers, onSeeAll }: { organizers: GroupOrganizer[]; onSeeAll: () => void }) => {
  const { t, global, colors } = useLook();
  // Starts uncut, since the full height must be laid out once before it can be judged. At the
  // default text size three lines are 72 high, over the limit of 2.5 × 24 = 60, and set the cut;
  // two lines are 48 and don't. It isn't set back afterwards, so the two-line layout that follows
  // can't undo it.
  const [isCut, setIsCut] = useState(false);
  const title = t('groups:groupBy', { name: organizers.map(({ fullname }) => titleTrim(fullname)).join(', ') });
  // No organizer means no row. A single one is shown with their face in place of the glyph and
  // isn't measured.
  const [first, second] = organizers;
  if (!first) return null;
  if (!second)
    return <Fact title={title} picture={<Face size={24} member={{ avatar_urls: { full: first.avatar } }} />} />;
  return (
    <Fact glyph="users">
      <Text
        numberOfLines={isCut ? 2 : undefined}
        onLayout={({ nativeEvent }) => nativeEvent.layout.height > 2.5 * LINE && setIsCut(true)}
        style={[global.text, styles.title]}
      >
        {title}
      </Text>
      {isCut && (
        <DebouncedTouchable onPress={onSeeAll} hitSlop={10}>
          <Text style={[global.text, styles.title, { color: colors.linkColor }]}>{t('home:seeAll')}</Text>
        </DebouncedTouchable>
      )}
    </Fact>
  );
};

// "pubicGroup" is the key under which sites translate it.
const privacies = {
  public: ['lock-open', 'groups:pubicGroup', 'groups:publicDescription'],
  private: ['lock', 'groups:privateGroup', 'groups:privateDescription'],
  hidden: ['eye-slash', 'groups:hiddenGroup', 'groups:hiddenDescription'],
} as const;

interface Props {
  group: GroupViewModel;
  /** Which of the facts the site shows. */
  elements: string[];
  openMembers: () => void;
}

/** A group's privacy, size, last activity and organizers. */
export const Facts = ({ group, elements, openMembers }: Props) => {
  const { t } = useLook();
  const formatDate = useFormatDate();
  // A missing or unreadable count becomes 0, so that the plural choice below compares a number.
  const count = Number(group.membersCount) || 0;
  // Any other status, a missing one included, is shown as hidden. The three values are the glyph,
  // the key of the title and the key of the description.
  const [glyph, privacy, meaning] =
    privacies[group.status === 'public' || group.status === 'private' ? group.status : 'hidden'];
  return (
    <>
      {elements.includes('group-privacy') && <Fact glyph={glyph} title={t(privacy)} description={t(meaning)} />}
      <Fact
        glyph="users"
        title={t('groups:membersCount', { count })}
        description={t(count > 1 ? 'groups:totalMemberDescriptionPlural' : 'groups:totalMemberDescription')}
      />
      {elements.includes('group-activity') && group.lastActivity ? (
        <Fact glyph="activity" title={t('groups:lastActive', { time: formatDate(group.lastActivity) })} />
      ) : null}
      {elements.includes('group-organizers') && <Organizers organizers={group.organizers} onSeeAll={openMembers} />}
    </>
  );
};

const styles = StyleSheet.create({
  fact: { flexDirection: 'row', gap: GUTTER / 2 },
  icon: { width: 24, height: LINE, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1 },
  title: { fontSize: 15, lineHeight: LINE },
  description: { fontSize: 15, lineHeight: 20 },
});
