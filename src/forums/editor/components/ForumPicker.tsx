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

export const forumOption = ({ id, title }: Forum): SheetOption => ({
  value: String(id),
  text: titleTrim(title?.raw ?? title?.rendered),
});

const getForumOptions = (forums: Iterable<Forum>) => [...forums].map(forumOption);

/** The forum of a new discussion, and the sheet in which another one is picked. */
export function ForumPicker({ chosen, onSelect }: { chosen?: SheetOption; onSelect: (forum: SheetOption) => void }) {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const [isOpen, setOpen] = useState(false);
  const forums = useAppSelector((state) => getForums(state, 'all'));
  const paging = useAppSelector((state) => state.forums.all);
  const options = useMemo(() => getForumOptions(forums), [forums]);

  const { forumsLoadRequest } = useActions(forumsActions);
  const load = (refresh: boolean) => forumsLoadRequest('all', {}, refresh, '');
  const loadFirst = useEffectEvent(() => void load(true));
  useEffect(() => loadFirst(), []);

  const open = () => {
    dismissKeyboard();
    setOpen(true);
  };
  return (
    <>
      <Pressable role="button" onPress={open}>
        <Banner icon="comments" label="addTopic:forum" text={chosen?.text ?? ''} />
      </Pressable>
      <OptionsBottomSheet
        visible={isOpen}
        onRequestClose={() => setOpen(false)}
        options={options}
        selectedOption={chosen?.value}
        onSelect={onSelect}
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
