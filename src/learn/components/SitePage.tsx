import { useEffect, useLayoutEffect, useMemo, useRef, useState, type ComponentRef, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { useTheme } from '@/ui/theme';
import { getOwner } from '../offline/owner';
import { getQueuedRequestManager } from '../offline/queue/QueuedRequestManager';

interface Props {
  /** Draws the page, which says with these how it went. */
  children: (events: { onLoad: () => void; onError: () => void }) => ReactNode;
  /** What stands in its place without a network. */
  notice: ReactNode;
  /** Of a step, whose page the site gives only to those who have completed the steps before. */
  courseId?: Id;
  style?: StyleProp<ViewStyle>;
}

const NOTICE_HEIGHT = 300;

/** A page may be many screens long: the notice shows where its reader is. */
function Cover({ children }: { children: ReactNode }) {
  const cover = useRef<ComponentRef<typeof View>>(null);
  const { height: windowHeight } = useWindowDimensions();
  const [top, setTop] = useState(0);
  useLayoutEffect(() => {
    cover.current?.measureInWindow((_x, y, _width, height) => {
      const middle = (windowHeight - NOTICE_HEIGHT) / 2 - y;
      setTop(Math.max(0, Math.min(middle, height - NOTICE_HEIGHT)));
    });
  }, [windowHeight]);
  const ground = { paddingTop: top, backgroundColor: useTheme().colors.bodyFrontBg };
  return (
    <View ref={cover} style={[styles.cover, ground]}>
      {children}
    </View>
  );
}

/**
 * Whether the site is just being told what was completed without a network. A page waits for that once, and not for
 * ever: the answer may never come.
 */
function useAwaitsSite(courseId: Id | undefined, online: boolean) {
  const { isOnItsWay, whenSent } = getQueuedRequestManager();
  const [hasWaited, setHasWaited] = useState(false);
  useEffect(() => {
    if (!online) return undefined;
    const wait = whenSent(courseId).subscribe(() => setHasWaited(true));
    return () => {
      wait.unsubscribe();
      setHasWaited(false);
    };
  }, [online, courseId, whenSent]);
  return !hasWaited && courseId !== undefined && isOnItsWay(courseId);
}

/**
 * Whether the site still lacks a step that was completed before the page was opened. It may refuse the page until it has
 * them all.
 */
function useWasAhead(courseId: Id | undefined) {
  const isAhead = useAppSelector(
    (state) => courseId !== undefined && getQueuedRequestManager().hasUnsent(getOwner(state), courseId),
  );
  const [wasAhead, setWasAhead] = useState(isAhead);
  if (wasAhead && !isAhead) setWasAhead(false);
  return wasAhead;
}

/**
 * What only the site can show of a course or step. Without a network a notice covers it, and a page that had loaded is
 * there again afterwards, at its place.
 */
export function SitePage({ children, notice, courseId, style }: Props) {
  const online = useOnline();
  const awaitsSite = useAwaitsSite(courseId, online);
  const wasAhead = useWasAhead(courseId);
  const [hasLoaded, setHasLoaded] = useState(false);
  const events = useMemo(() => ({ onLoad: () => setHasLoaded(true), onError: () => setHasLoaded(false) }), []);
  if ((!online || awaitsSite) && !hasLoaded) return notice;
  return (
    <View style={[style, !online && styles.room]}>
      {/* What may have been a refusal is loaded again. */}
      <View key={String(wasAhead)} aria-hidden={!online} collapsable={false}>
        {children(events)}
      </View>
      {!online && <Cover>{notice}</Cover>}
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  // A page may also be shorter than the notice.
  room: { minHeight: NOTICE_HEIGHT },
});
