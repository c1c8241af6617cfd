/*
 * Shows the chosen forum as a pressable banner and lets another be picked from a sheet. The choice
 * itself belongs to the parent: it comes in as props and a new one goes out through `onSelect`.
 * The forums come from the store's `all` list, which is requested on mount and paged further by
 * the sheet, with `paging` telling it how far the list has got.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { Pressable, useWindowDimensions } from 'react-native';
import type { Forum } from '@/api/records';
import { useTranslation } from '@/i18n';
import { titleTrim } from '@/lib/text';
import { dismissKeyboard } from '@/platform/keyboard';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { OptionsBottomSheet, type SheetOption } from '@/ui/filters';
import { BottomSheetHeader } from '@/ui/modals';
import { forumsActions } from '../../forum/actions';
import { getForums } from '../../forum/selectors';
import { Banner } from './Banner';

/**
 * Prefers the raw title to the rendered one. Without a forum or a title, the name is empty.
 */
export const forumNameOf = (forum?: Pick<Forum, 'title'>) =>
  titleTrim(forum?.title?.raw ?? forum?.title?.rendered ?? '');

/**
 * The sheet compares strings, so forum 201 becomes '201' here and `onSelect` below turns it back
 * into the number 201.
 */
const getForumOptions = (forums: Iterable<Forum>): SheetOption[] =>
  [...forums].map((forum) => ({ value: String(forum.id), text: forumNameOf(forum) }));

interface Choice {
  /** 0 until one is chosen. */
  forumId: number;
  /**
   * Kept beside the id so that the banner can name the forum before the list has loaded, or when
   * it isn't on a loaded page.
   */
  forumName: string;
}

/** The forum of a new discussion, and the sheet in which another one is picked. */
export function ForumPicker({ forumId, forumName, onSelect }: Choice & { onSelect: (choice: Choice) => void }) {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const [forumModalVisible, setForumModalVisible] = useState(false);
  const forums = useAppSelector((state) => getForums(state, 'all'));
  const paging = useAppSelector((state) => state.forums.all);
  // Built again only when the selector gives other forums, not each time the sheet opens or
  // closes.
  const options = useMemo(() => getForumOptions(forums), [forums]);

  const { forumsLoadRequest } = useActions(forumsActions);
  const load = (refresh: boolean) => forumsLoadRequest('all', {}, refresh, '');
  // The effect event lets the effect run once, with no dependencies, although `load` is a new
  // function on each render.
  const loadFirst = useEffectEvent(() => void load(true));
  useEffect(() => loadFirst(), []);

  // The keyboard has to go first, or it would compete with the sheet for the lower half of the
  // screen.
  const open = () => {
    dismissKeyboard();
    setForumModalVisible(true);
  };
  return (
    <>
      <Pressable role="button" onPress={open}>
        <Banner icon="comments" label="addTopic:forum" text={forumName} />
      </Pressable>
      <OptionsBottomSheet
        visible={forumModalVisible}
        onRequestClose={() => setForumModalVisible(false)}
        options={options}
        selectedOption={String(forumId)}
        onSelect={({ value, text }: SheetOption) => onSelect({ forumId: Number(value), forumName: text })}
        maxHeight={height / 2}
        enableScroll
        isListHasLoadMoreOptions
        filterListProps={paging}
        loadMore={load}
        renderHeader={(close) => <BottomSheetHeader title={t('forum:forumPickerHeaderTitle')} onClose={close} />}
      />
    </>
  );
}
