import { Children, type CSSProperties, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import type { PagerProps } from './index';
import { useDrag } from './useDrag.web';

export type * from './index';

const row: CSSProperties = { display: 'flex', flex: 1, scrollSnapType: 'x mandatory', scrollbarWidth: 'none' };
const pageStyle: CSSProperties = {
  display: 'flex',
  flexDirection: 'column',
  flex: '0 0 100%',
  minWidth: 0,
  scrollSnapAlign: 'center',
};

/** Right to left, browsers count the way that was scrolled below zero. */
const directionOf = (element: HTMLElement) => (getComputedStyle(element).direction === 'rtl' ? -1 : 1);

/** Less than the row's where the pages beside it peek in. */
const pageWidthOf = (row: HTMLElement) => row.firstElementChild?.clientWidth ?? row.clientWidth;

export function Pager(props: PagerProps) {
  const { ref, children, initialPage = 0, onPageSelected, scrollEnabled = true, peek, style } = props;
  const pages = useRef<HTMLDivElement>(null);
  const selected = useRef(initialPage);

  const scrollTo = (page: number, behavior: ScrollBehavior) => {
    const element = pages.current;
    element?.scrollTo({ left: page * pageWidthOf(element) * directionOf(element), behavior });
  };
  useImperativeHandle(ref, () => ({
    setPage: (page, animated = true) => scrollTo(page, animated ? 'smooth' : 'instant'),
  }));
  const drag = useDrag(scrollEnabled, (steps) =>
    scrollTo(selected.current + steps * directionOf(pages.current!), 'smooth'),
  );
  useLayoutEffect(() => scrollTo(selected.current, 'instant'), []);

  const tellPage = ({ currentTarget }: { currentTarget: HTMLElement }) => {
    if (drag.isDragging()) return;
    drag.rest();
    const page = Math.round(Math.abs(currentTarget.scrollLeft) / pageWidthOf(currentTarget));
    if (page === selected.current) return;
    selected.current = page;
    onPageSelected?.(page);
  };

  return (
    <View style={[{ flex: 1 }, style]}>
      <div
        ref={pages}
        {...drag.handlers}
        onScrollEnd={tellPage}
        style={{ ...row, paddingInline: peek, overflowX: scrollEnabled ? 'auto' : 'hidden' }}
      >
        {Children.map(children, (page) => (
          <div style={pageStyle}>{page}</div>
        ))}
      </div>
    </View>
  );
}
