/*
 * Lets a person walk a folder tree and move an item to the level shown. `enteredId` is the only
 * navigation state; the path, the target, the texts and whether a move is allowed are derived from
 * it and the tree on each render. A move goes through `useMove`, which waits for a success, shows
 * a notice and closes after a delay. The requests are props, so documents and media share this
 * component and differ in what they dispatch.
 */
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import type { FolderEntry } from '@/api/records';
import type { TextKey } from '@/i18n';
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { ActionTypes } from '@/store/actionTypes';
import { useOnline } from '@/store/react/useOnline';
import { useRequest } from '@/store/react/useRequest';
import { AppButton } from '@/ui/buttons';
import { Icon } from '@/ui/icons';
import { SpinnerRow } from '@/ui/loaders/AppActivityIndicator';
import { SheetScrollView } from '@/ui/modals';
import { TimedNotice, type TimedNoticeHandle } from '@/ui/overlays/TimedNotice';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { CreateFolderButton } from './CreateFolderButton';
import { FolderLevel } from './FolderLevel';
import { hierarchyOf } from './tree';

type Owner = { group_id?: Id; user_id?: Id };

export type PickerTexts = Record<
  | 'moveSuccess'
  | 'documentsTitle'
  | 'headerCancel'
  | 'notInFolder'
  | 'isInFolder'
  | 'willBeMovedTo'
  | 'currentlyIn'
  | 'currentlyInAlbum'
  | 'moveHere'
  | 'noFolders'
  | 'createButton'
  | 'moveButton'
  | 'createPlaceholder',
  TextKey
>;

interface Props {
  /** The item to move; `parent` holds it now. */
  document: { id: Id; parent?: Id; groupId?: Id; userId?: Id; groupName?: string };
  folderTree?: { tree?: readonly FolderEntry[] | null; loading?: boolean } | null;
  texts: PickerTexts;
  screen: 'documents' | 'photos';
  isFolder?: boolean;
  /** Opened inside a group, whose name then goes without saying. */
  isGroup?: boolean;
  updateRequest: (targetId: number, movingPath: string[], formerParent: number) => unknown;
  newRequest: (params: Owner & { title: string; parent: number }) => unknown;
  /**
   * `hierarchical: false` goes with each request because `hierarchyOf` does the nesting here, from
   * a flat list.
   */
  treeRequest: (params: Owner & { hierarchical: false }) => unknown;
  closeMoveModal: () => void;
}

const CLOSE_DELAY = 2000;

/** Sends a move, tells of its success, then closes. A toast tells of a failure. */
const useMove = (closeMoveModal: () => void, onMoved: () => void) => {
  const notice = useRef<TimedNoticeHandle>(null);
  const { success, ...request } = useRequest(
    [ActionTypes.DOCUMENT_UPDATE_SUCCESS, ActionTypes.MEDIA_UPDATE_SUCCESS],
    [],
    { onSuccess: onMoved },
  );
  // The effect event lets the timer call the newest `closeMoveModal` without making it a
  // dependency. As a dependency, a callback that is new on each render would restart the delay.
  const close = useEffectEvent(closeMoveModal);
  // The cleanup cancels the pending close if the picker unmounts first, for example because the
  // person closed it while the notice was showing.
  useEffect(() => {
    if (!success) return undefined;
    notice.current?.present();
    const timer = setTimeout(() => close(), CLOSE_DELAY);
    return () => clearTimeout(timer);
  }, [success]);
  return { notice, ...request };
};

/** Walks a tree of folders or albums level by level, and moves an item to the level that is shown. */
export const FolderPicker = (props: Props) => {
  const { document, folderTree, texts, screen, isFolder } = props;
  const { t, global, colors } = useLook();
  const online = useOnline();

  const entries = folderTree?.tree;
  // Rebuilt only when the entries change. A missing tree gives an empty hierarchy, in which each
  // path is empty and the target is 0.
  const { childrenOf, pathTo } = useMemo(() => hierarchyOf(entries ?? []), [entries]);
  const parent = Number(document.parent) || 0;
  const itemPath = pathTo(parent);
  // Starts in the folder that holds the item, read once on mount. If the tree arrives later or
  // lacks that parent, this is undefined and the picker starts at the top level.
  const [enteredId, setEnteredId] = useState(() => itemPath.at(-1)?.id);
  // An entered folder that is no longer in the tree gives an empty path, so the picker falls back
  // to the top level.
  const path = pathTo(enteredId);
  const location = path.at(-1);
  const targetId = location?.id ?? 0;
  const isHere = Number(targetId) === parent;
  // The path includes the level shown, so this holds for the moved folder itself and for all
  // beneath it: moving folder 3 while 3 > 8 is shown gives [3, 8], which contains 3. Such a move
  // would cut the folder off from the top level.
  const isInsideItself = isFolder && path.some(({ id }) => Number(id) === Number(document.id));
  // Before the folders are there, nobody has chosen the top level.
  const isWaiting = !entries && Boolean(folderTree?.loading);
  const canMove = !isHere && !isInsideItself && !isWaiting;

  // Sent both when creating and when reloading, so that the two concern the same group or user as
  // the item.
  const owner = { group_id: document.groupId, user_id: document.userId };
  const reloadTree = () => props.treeRequest({ hierarchical: false, ...owner });
  // A moved folder changes the tree, so it is loaded again; a moved file or picture leaves the
  // folders as they were.
  const { notice, send, isSending } = useMove(props.closeMoveModal, () => isFolder && reloadTree());

  const move = () => {
    // The item's path loses its last folder and gains the target: an item in 2 > 5 with target 9
    // turns [0, 2, 5] into ['0', '2', '9']. For an item at the top level [0] is cut to nothing,
    // which leaves ['9']. Without a network nothing is sent.
    const movingPath = [...[0, ...itemPath.map(({ id }) => id)].slice(0, -1), targetId].map(String);
    if (online) send(() => props.updateRequest(targetId, movingPath, parent));
  };

  const titleOf = (entry: FolderEntry | undefined) => (entry ? titleTrim(entry.title) : t(texts.documentsTitle));
  // At the top level, or inside the folder being moved, the text tells where the item is now
  // instead of where it would go.
  const locationText = () => {
    if (location && !isInsideItself)
      return t(isHere ? texts.currentlyIn : texts.willBeMovedTo, { where: titleOf(location) });
    if (!parent) return t(texts.notInFolder);
    // A parent that the tree doesn't hold, as before the tree has loaded, gives an empty text.
    return itemPath.length ? `${t(texts.isInFolder)} '${itemPath.map(titleOf).join('/')}'` : '';
  };
  const insideText = isHere ? texts.currentlyInAlbum : texts.moveHere;
  const link = [global.text, { color: colors.linkColor }];

  return (
    <View style={styles.picker}>
      <View style={styles.header}>
        {location && (
          <Pressable role="button" hitSlop={10} onPress={() => setEnteredId(path.at(-2)?.id)} style={styles.back}>
            <Icon icon={{ fontIconName: 'angle-left', weight: 400 }} tintColor={colors.linkColor} />
            <Text numberOfLines={1} style={[link, styles.shrinking]}>
              {titleOf(path.at(-2))}
            </Text>
          </Pressable>
        )}
        <Pressable role="button" hitSlop={10} onPress={props.closeMoveModal} style={styles.cancel}>
          <Text style={link}>{t(texts.headerCancel)}</Text>
        </Pressable>
      </View>
      <View style={[styles.bar, { backgroundColor: colors.bodyBg }]}>
        <Text numberOfLines={2} style={[global.text, styles.barText]}>
          {locationText()}
        </Text>
      </View>

      <SheetScrollView contentContainerStyle={styles.body}>
        {!props.isGroup && document.groupName ? (
          <Text style={global.itemMeta}>{titleTrim(document.groupName)}</Text>
        ) : null}
        <Text role="heading" style={[global.filterTitle, styles.title]}>
          {titleOf(location)}
        </Text>
        {folderTree?.loading && <SpinnerRow />}
        {!isWaiting && (
          <Animated.View key={targetId} entering={FadeIn.duration(200)}>
            <FolderLevel
              entries={childrenOf(targetId)}
              glyph={screen === 'photos' ? 'images' : 'folder-alt'}
              emptyText={isInsideItself ? '' : t(location ? insideText : texts.noFolders)}
              dimmedId={isFolder ? Number(document.id) : undefined}
              hasChildren={({ id }) => childrenOf(id).length > 0}
              onEnter={({ id }) => setEnteredId(id)}
            />
          </Animated.View>
        )}
      </SheetScrollView>

      <View style={styles.footer}>
        {(screen === 'documents' || !location) && (
          <CreateFolderButton
            place={`new folder while moving ${screen}`}
            label={t(texts.createButton)}
            placeholder={t(texts.createPlaceholder)}
            create={(title) => props.newRequest({ title, parent: targetId, ...owner })}
            onCreated={reloadTree}
            style={styles.button}
          />
        )}
        <AppButton
          label={t(texts.moveButton)}
          loading={isSending}
          disabled={!canMove}
          onPress={move}
          style={[styles.button, !canMove && styles.inactive]}
          labelStyle={!canMove && styles.inactiveLabel}
        />
      </View>
      <TimedNotice ref={notice} title={t(texts.moveSuccess)} style={styles.notice} />
    </View>
  );
};

const styles = StyleSheet.create({
  picker: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 56, paddingHorizontal: GUTTER },
  back: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, maxWidth: 300, minHeight: 44, marginStart: -8 },
  shrinking: { flexShrink: 1 },
  cancel: { marginStart: 'auto', minHeight: 44, justifyContent: 'center' },
  bar: { minHeight: 50, justifyContent: 'center', paddingHorizontal: GUTTER },
  barText: { fontSize: 14, textAlign: 'center' },
  body: { padding: GUTTER },
  title: { marginBottom: 6 },
  footer: { flexDirection: 'row', gap: 12, padding: GUTTER },
  button: { flex: 1, paddingHorizontal: 4 },
  inactive: { backgroundColor: '#fff', borderWidth: 1, borderColor: 'rgba(0,0,0,0.20)' },
  inactiveLabel: { color: 'rgba(0,0,0,0.5)' },
  notice: { top: 60, backgroundColor: '#000' },
});
