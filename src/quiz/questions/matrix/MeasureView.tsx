/*
 * Wraps a `View` and keeps its latest layout and window frames in a ref, so that measuring causes
 * no render. Every layout event stores the layout and starts a new measurement. A caller that
 * needs fresh numbers awaits `forceMeasuresLayout` and then reads them from the getters of the
 * handle.
 */
import { useImperativeHandle, useRef, type Ref } from 'react';
import { View, type LayoutRectangle, type ViewInstance, type ViewProps } from 'react-native';
import { isAndroid } from '@/platform/os';
import { showToast } from '@/platform/toast';

export interface MeasureViewHandle {
  getLastLayout: () => LayoutRectangle | undefined;
  /** With its place in the window. */
  getLastMeasureResult: () => (LayoutRectangle & { pageX: number; pageY: number }) | undefined;
  /** Relative to the view that `getMeasureComponentNode` gives. */
  getLastMeasureLayoutResult: () => LayoutRectangle | undefined;
  forceMeasuresLayout: () => Promise<void>;
  getNode: () => ViewInstance | null;
}

export interface MeasureViewProps extends ViewProps {
  ref?: Ref<MeasureViewHandle>;
  getMeasureComponentNode?: () => ViewInstance | null | undefined;
  debugMeasure?: boolean;
}

/**
 * A missing node comes back as it is instead of as a promise, and `Promise.all` lets such a value
 * through.
 */
const frameOf = (node: ViewInstance | null | undefined) =>
  node &&
  new Promise<LayoutRectangle>((done) => node.measureInWindow((x, y, width, height) => done({ x, y, width, height })));

/** A view that remembers where it was last found. */
export function MeasureView({ ref, getMeasureComponentNode, debugMeasure, onLayout, ...view }: MeasureViewProps) {
  const node = useRef<ViewInstance>(null);
  const last = useRef<{ layout?: LayoutRectangle; own?: LayoutRectangle; around?: LayoutRectangle }>({});

  async function forceMeasuresLayout() {
    const [own, around] = await Promise.all([frameOf(node.current), frameOf(getMeasureComponentNode?.())]);
    // Without a mounted view the earlier frames stay as they were.
    if (!own) return;
    // `around` is overwritten even when it is missing, so that a new `own` is not paired with an
    // old `around`.
    last.current = { ...last.current, own, around: around ?? undefined };
    if (debugMeasure && isAndroid) showToast(String(own.y));
  }

  useImperativeHandle(ref, () => ({
    getLastLayout: () => last.current.layout,
    // Here x and y are relative to the parent, and 0 before the first layout event; the size comes
    // from the window measurement.
    getLastMeasureResult() {
      const { own, layout } = last.current;
      return own && { ...own, x: layout?.x ?? 0, y: layout?.y ?? 0, pageX: own.x, pageY: own.y };
    },
    // With `own` at (30, 250) and `around` at (10, 200) the result lies at (20, 50).
    getLastMeasureLayoutResult() {
      const { own, around } = last.current;
      return own && around && { ...own, x: own.x - around.x, y: own.y - around.y };
    },
    forceMeasuresLayout,
    getNode: () => node.current,
  }));

  // `collapsable={false}` keeps Android from flattening the view away, which would leave no native
  // view to measure.
  return (
    <View
      {...view}
      ref={node}
      collapsable={false}
      onLayout={(event) => {
        last.current.layout = event.nativeEvent.layout;
        onLayout?.(event);
        void forceMeasuresLayout();
      }}
    />
  );
}
