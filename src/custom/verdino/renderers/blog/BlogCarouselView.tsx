/*
 * Shows posts in a pager inside a card, with a title and two arrows above. The pager is the source
 * of truth for the position: it reports the selected page into state, and the arrows work out
 * their target from that state and command the pager through its ref. An arrow press therefore
 * doesn't set the state itself. Swipes and arrows share this one path, which keeps them in step.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pager, viewRTLStyleFix, type PagerRef } from '@/kit';
import { lightShadow } from '../../kit/dynamicStyles';
import { useOpenLink } from '../../kit/links';
import { Picture } from '../../kit/pictures';
import { Touchable } from '../../kit/Touchable';
import { firstItems } from '../../kit/utils';
import { ChevronBack, ChevronForward } from '../../kit/VerdinoIcons';
import { VerdinoText } from '../../kit/VerdinoText';
import { blogStyles, CategoryPill, propsOf, TypeIcon, type PostProps, type ViewProps } from './parts';

/**
 * What is left in colors after the named props are taken out is the block's four colours. The icon
 * needs both the style's showIcon and an icon address on the post.
 */
function Slide({ title, author, image, tag, link, play_icon, showIcon, ...colors }: PostProps) {
  const openLink = useOpenLink();
  return (
    <Touchable style={blogStyles.row} onPress={() => openLink(link)}>
      <Picture uri={image} style={[blogStyles.frame, styles.centred]}>
        {tag ? (
          <CategoryPill tag={tag} color={colors.ctaColor || '#FF5964'} background={colors.ctaBg || '#fff'} />
        ) : null}
      </Picture>
      <View style={blogStyles.texts}>
        <VerdinoText numberOfLines={2} style={blogStyles.title} text={title} color={colors.primaryColor} />
        <VerdinoText numberOfLines={1} style={blogStyles.author} text={author} color={colors.metaColor} />
        {showIcon && play_icon ? <TypeIcon uri={play_icon} /> : null}
      </View>
    </Touchable>
  );
}

/**
 * hitSlop widens the touch area to 46 by 44. The 3 at either side adds up to the header's gap of
 * 6, so the areas of neighbouring arrows meet without overlapping.
 */
const Arrow = ({ label, Icon, onPress }: { label: string; Icon: typeof ChevronBack; onPress: () => void }) => (
  <Touchable
    accessibilityLabel={label}
    hitSlop={{ top: 5, bottom: 5, left: 3, right: 3 }}
    style={[styles.arrow, styles.centred]}
    onPress={onPress}
  >
    <Icon size={12} width={8} color="rgba(0, 0, 0, 0.35)" style={viewRTLStyleFix()} />
  </Touchable>
);

/** A card that shows one post at a time. */
export function BlogCarouselView({
  title,
  block_data,
  per_page,
  showTypeIcon,
  ...colors
}: ViewProps & { showTypeIcon?: boolean }) {
  const items = firstItems(block_data, per_page);
  const pager = useRef<PagerRef>(null);
  const [page, setPage] = useState(0);
  const goTo = (next: number) => {
    // With three posts, "next" on page 2 asks for 3 and does nothing, while "previous" on page 0
    // asks for -1, which is raised to 0.
    if (next < items.length) pager.current?.setPage(Math.max(next, 0));
  };

  // collapsable={false} keeps Android from flattening away the plain View around a slide, which a
  // native pager needs as its page.
  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <VerdinoText style={styles.title} text={title} />
        <Arrow label="Previous post" Icon={ChevronBack} onPress={() => goTo(page - 1)} />
        <Arrow label="Next post" Icon={ChevronForward} onPress={() => goTo(page + 1)} />
      </View>
      <View style={styles.slides}>
        <Pager ref={pager} onPageSelected={setPage}>
          {items.map((item, at) => (
            <View key={at} collapsable={false}>
              <Slide {...colors} {...propsOf(item)} showIcon={showTypeIcon} />
            </View>
          ))}
        </Pager>
      </View>
    </View>
  );
}

/**
 * The slides' height of 90 equals that of blogStyles.frame; change the two together, or pictures
 * get cut off or leave a gap.
 */
const styles = StyleSheet.create({
  card: {
    ...lightShadow,
    width: '92%',
    alignSelf: 'center',
    marginTop: 20,
    marginBottom: 30,
    paddingVertical: 16,
    borderRadius: 6,
    backgroundColor: '#fff',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 6, marginBottom: 10, paddingHorizontal: 18 },
  title: { flex: 1, fontFamily: 'Inter_600SemiBold', fontSize: 18, fontWeight: 'bold' },
  centred: { alignItems: 'center', justifyContent: 'center' },
  arrow: { width: 40, height: 34, borderRadius: 15, backgroundColor: '#F4F5F6' },
  slides: { height: 90 },
});
