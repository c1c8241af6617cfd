/*
 * Draws the heading row of a block: a title and, at the other end, an optional text button.
 * `SectionHeader` builds both from one set of props, while `TitleRow` and `SeeAllButton` also
 * stand alone, so a block can put its own child into the row. The button's look is passed on by
 * spreading, and `VerdinoText` falls back to the shared style for a colour or family that is
 * empty.
 */
import type { ReactNode } from 'react';
import { StyleSheet, TouchableOpacity, View } from 'react-native';
import type { AppStyleSet, Navigator, Numeric } from '../types';
import { dynamicStyles } from './dynamicStyles';
import { useOpenLink } from './links';
import type { AllPostsParams } from './seeAll';
import { numberOr } from './utils';
import { VerdinoText } from './VerdinoText';

interface ButtonLook {
  translation_text?: string;
  fontSize?: Numeric;
  fontFamily?: string;
  color?: string;
}

/**
 * A size that is missing, unreadable or 0 becomes 17, while '14' gives 14. An empty
 * `translation_text` counts as missing too, because of `||`.
 */
const TextButton = ({ translation_text, fontSize, onPress, ...look }: ButtonLook & { onPress?: () => void }) => (
  <TouchableOpacity accessibilityRole="button" hitSlop={7} style={dynamicStyles.sectionBtn} onPress={onPress}>
    <VerdinoText
      {...look}
      style={[dynamicStyles.sectionBtnText, { fontSize: numberOr(fontSize, 0) || 17 }]}
      text={translation_text || 'See all'}
    />
  </TouchableOpacity>
);

/** A block's title, with its button as the child. */
export const TitleRow = ({
  title,
  bStyles,
  children,
}: {
  title?: string;
  bStyles?: AppStyleSet;
  children?: ReactNode;
}) => (
  <View style={[dynamicStyles.section, styles.row]}>
    <VerdinoText
      accessibilityRole="header"
      style={[dynamicStyles.sectionTitle, styles.title]}
      text={title ?? ''}
      color={bStyles?.heading_text_color}
      fontFamily={bStyles?.app_heading?.family}
    />
    {children}
  </View>
);

interface HeaderProps {
  title?: string;
  seeAllText?: string;
  onPress?: () => void;
  bStyles?: AppStyleSet;
  fontSize?: Numeric;
  showMore?: boolean;
  hide?: boolean;
}

/**
 * `hide` drops the whole row, whereas `showMore={false}` drops just the button and keeps the
 * title.
 */
export function SectionHeader({ title, seeAllText, onPress, bStyles, fontSize, showMore = true, hide }: HeaderProps) {
  if (hide) return null;
  return (
    <TitleRow title={title} bStyles={bStyles}>
      {showMore ? (
        <TextButton
          translation_text={seeAllText}
          fontSize={fontSize}
          color={bStyles?.accent_color}
          fontFamily={bStyles?.body_text?.family}
          onPress={onPress}
        />
      ) : null}
    </TitleRow>
  );
}

interface SeeAllProps extends ButtonLook {
  show?: boolean;
  /** It opens `customLink` in place of the list. */
  isCustom?: boolean;
  customLink?: string;
  navigate: Navigator['navigate'];
  navData: AllPostsParams;
}

/**
 * The hook has to run before the early return, since React needs the same hooks on each render
 * even when `show` changes.
 */
export function SeeAllButton({ show, isCustom, customLink, navigate, navData, ...look }: SeeAllProps) {
  const openLink = useOpenLink();
  if (!show) return null;
  // With `isCustom` but no `customLink` a tap does nothing: `openInApp` ignores an empty link, and
  // the list isn't opened instead.
  return <TextButton {...look} onPress={() => (isCustom ? openLink(customLink) : navigate('all_posts', navData))} />;
}

/**
 * The row's end padding of 10 and the button's own 10 put its words 20 from the edge, as far in as
 * the title. `flexShrink` makes a long title give way to the button.
 */
const styles = StyleSheet.create({
  row: { minHeight: 31, marginBottom: 10, paddingStart: 20, paddingEnd: 10 },
  title: { flexShrink: 1 },
});
