import { useEffect, useEffectEvent, useRef, useState, type ReactElement } from 'react';
import { ActivityIndicator, StyleSheet, View, type RefreshControlProps } from 'react-native';
import { isIos } from '../os';

/** How far a page is pulled before it refreshes, and how far it stays down on iOS while it does. */
const PULLED = 60;
/** The page follows the finger more slowly than it moves. */
const RESISTANCE = 0.45;

type Point = Pick<MouseEvent, 'clientY'>;
const pointOf = (event: Event): Point =>
  'touches' in event ? (event as TouchEvent).touches[0]! : (event as MouseEvent);

interface Pull {
  onMove: (distance: number) => void;
  onEnd: () => void;
}

/** Follows a finger or a mouse that draws a scrolled-up page further down. */
function followPulls(scroller: HTMLElement, { onMove, onEnd }: Pull): () => void {
  let startY: number | undefined;
  let isPulling = false;

  const start = (event: Event) => {
    startY = scroller.scrollTop <= 0 ? pointOf(event).clientY : undefined;
  };
  const move = (event: Event) => {
    if (startY === undefined) return;
    const distance = pointOf(event).clientY - startY;
    if (distance > 8 && !isPulling) {
      isPulling = true;
      // Else a mouse would mark the texts that it moves over.
      scroller.style.userSelect = 'none';
      window.getSelection()?.removeAllRanges();
    }
    if (!isPulling) return;
    // Else the browser would scroll, or refresh the whole page.
    event.preventDefault();
    onMove(Math.max(0, distance));
  };
  const end = () => {
    startY = undefined;
    if (!isPulling) return;
    isPulling = false;
    scroller.style.userSelect = '';
    // What lies under the mouse was drawn, not pressed.
    const swallow = (click: Event) => click.stopPropagation();
    window.addEventListener('click', swallow, { capture: true, once: true });
    setTimeout(() => window.removeEventListener('click', swallow, { capture: true }), 50);
    onEnd();
  };

  const ended = new AbortController();
  const listen = (target: EventTarget, types: string, listener: (event: Event) => void) =>
    types
      .split(' ')
      .forEach((type) => target.addEventListener(type, listener, { passive: false, signal: ended.signal }));
  listen(scroller, 'touchstart mousedown', start);
  listen(window, 'touchmove mousemove', move);
  listen(window, 'touchend touchcancel mouseup', end);
  return () => ended.abort();
}

type ScrollView = ReactElement<{ onScroll?: (event: object) => void }>;

/** Browsers have none: this one is drawn down by finger or mouse, and looks as on the imitated phone. */
export function RefreshControl(props: RefreshControlProps) {
  const { refreshing, enabled = true, onRefresh, progressViewOffset = 0, tintColor, style } = props;
  const scrollView = props.children as ScrollView;
  const frame = useRef<HTMLDivElement>(null);
  const [pulled, setPulled] = useState(0);
  const latest = useRef(0);

  const getScroller = () => frame.current!.firstElementChild as HTMLElement;

  /** On iOS the page itself moves down, and tells so as a scroll position below zero. */
  const moveTo = useEffectEvent((next: number) => {
    latest.current = next;
    setPulled(next);
    // A frame of the slide may still come after the list has left the page.
    if (!isIos || !frame.current) return;
    const scroller = getScroller();
    (scroller.firstElementChild as HTMLElement).style.transform = next ? `translateY(${next}px)` : '';
    const { clientHeight: height, clientWidth: width, scrollHeight, scrollTop } = scroller;
    scrollView.props.onScroll?.({
      nativeEvent: {
        contentOffset: { x: 0, y: scrollTop - next },
        contentSize: { width, height: scrollHeight },
        layoutMeasurement: { width, height },
      },
    });
  });

  const slide = useRef(0);
  const slideTo = useEffectEvent((target: number) => {
    cancelAnimationFrame(slide.current);
    const step = () => {
      const rest = target - latest.current;
      moveTo(Math.abs(rest) < 1 ? target : latest.current + rest / 4);
      if (latest.current !== target) slide.current = requestAnimationFrame(step);
    };
    if (latest.current !== target) step();
  });

  const release = useEffectEvent(() => {
    if (latest.current >= PULLED) void onRefresh?.();
    else slideTo(0);
  });
  const follow = useEffectEvent((distance: number) => {
    if (!refreshing && enabled && onRefresh) moveTo(distance * RESISTANCE);
  });
  useEffect(() => followPulls(getScroller(), { onMove: (distance) => follow(distance), onEnd: () => release() }), []);
  useEffect(() => {
    slideTo(refreshing ? PULLED : 0);
    return () => cancelAnimationFrame(slide.current);
  }, [refreshing]);

  const share = Math.min(pulled / PULLED, 1);
  return (
    <View style={style}>
      <div ref={frame} style={{ display: 'contents' }}>
        {scrollView}
      </div>
      {pulled > 0 && (
        <View
          role="progressbar"
          style={[
            styles.spinner,
            isIos
              ? { top: progressViewOffset + pulled / 2 - 10, opacity: share ** 2 }
              : [styles.disc, { top: progressViewOffset - 40 + 64 * Math.min(pulled / PULLED, 1.3) }],
          ]}
        >
          <ActivityIndicator animating={refreshing} hidesWhenStopped={false} color={tintColor} size={20} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  spinner: { position: 'absolute', alignSelf: 'center', pointerEvents: 'none' },
  disc: { padding: 10, borderRadius: 20, backgroundColor: '#fff', boxShadow: '0 1px 4px rgba(0,0,0,0.3)' },
});
