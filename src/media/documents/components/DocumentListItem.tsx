/*
 * Draws one row for a file or folder: icon, name, group, author and date, with a count and an
 * arrow for folders. A press goes to navigateHandler, which gets the view model and openSheet
 * along with the ids of the profile and the current user. The sheet comes from useDocumentSheet,
 * tied to the item by its cache key, and is rendered beside the row.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { Id } from '@/lib/id';
import { titleTrim, truncate } from '@/lib/text';
import type { Target } from '@/navigation';
import { Icon } from '@/ui/icons';
import { BubbleIcon } from '@/ui/labels/BubbleIcon';
import { linesOf } from '@/ui/react/useHasLargeText';
import { DEVICE_WIDTH, GUTTER } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { nameOf, navigateHandler } from '../helpers';
import { cacheKeyOf } from '../selectors';
import type { DocumentViewModel } from '../viewModel';
import { DocumentIcon } from './DocumentIcon';
import { useDocumentSheet } from './useDocumentSheet';

/**
 * Pairs of a screen width and the longest file name below it. They must stay in ascending order,
 * because the first match wins: a width of 390 fails 376, passes 415 and gives 25.
 */
const lengthsBelow = [
  [376, 20],
  [415, 25],
  [600, 30],
] as const;
/**
 * Worked out once when the module loads, so later width changes don't alter it. Widths of 600 and
 * up get 35.
 */
const LONGEST_NAME = lengthsBelow.find(([width]) => DEVICE_WIDTH < width)?.[1] ?? 35;

interface Props extends Look {
  viewModel: DocumentViewModel;
  navigation: Target;
  formatDateFunc: (date: string | undefined) => string;
  currentUserId?: Id;
  profileUserId?: Id;
  isGroup?: boolean;
}

export const DocumentListItem = ({ viewModel, navigation, formatDateFunc, isGroup, ...props }: Props) => {
  const { global, colors } = useLook(props);
  const { openSheet, sheet } = useDocumentSheet({ cacheId: cacheKeyOf(viewModel), isGroup });
  const { groupId, groupName, displayName, dateModified, count } = viewModel;
  const isFolder = viewModel.type === 'folder';
  const name = titleTrim(nameOf(viewModel));
  const open = () =>
    navigateHandler(viewModel, navigation, openSheet, props.profileUserId, props.currentUserId, isGroup);

  // The sheet is a sibling of the pressable, so touches in it don't count as a press on the row.
  // Only file names are shortened, while the label read aloud keeps the full name.
  return (
    <>
      <Pressable role="button" onPress={open} style={styles.row}>
        <DocumentIcon document={viewModel} size={34} />
        <View style={[styles.body, global.bottomBorder]}>
          <View style={styles.texts}>
            <Text numberOfLines={linesOf(2)} aria-label={name} style={[global.text, styles.name]}>
              {isFolder ? name : truncate(name, LONGEST_NAME)}
            </Text>
            {groupId && groupName && !isGroup ? <Text style={global.itemMeta}>{titleTrim(groupName)}</Text> : null}
            {/* Apart, or a Latin name would draw the day out of an Arabic date. */}
            <View style={styles.meta}>
              <Text style={global.itemMeta}>{titleTrim(displayName)}</Text>
              {displayName && dateModified ? (
                <Text aria-hidden style={global.itemMeta}>
                  ·
                </Text>
              ) : null}
              <Text style={global.itemMeta}>{formatDateFunc(dateModified)}</Text>
            </View>
          </View>
          {isFolder && <BubbleIcon text={Number(count)} />}
          {isFolder && (
            <Icon icon={{ fontIconName: 'angle-right', weight: 400 }} size={22} tintColor={colors.textIconColor} />
          )}
        </View>
      </Pressable>
      {sheet}
    </>
  );
};

/**
 * The border is on the body, so the line starts after the icon. The texts take the spare width,
 * which pushes the count and arrow to the end, and start and end paddings mirror in right-to-left
 * layouts.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingStart: GUTTER },
  body: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6, paddingVertical: 14, paddingEnd: GUTTER },
  texts: { flex: 1, gap: 3 },
  meta: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 4 },
  name: { fontWeight: '600' },
});
