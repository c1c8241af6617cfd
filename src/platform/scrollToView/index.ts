import type { ComponentRef } from 'react';
import type { ScrollView, View } from 'react-native';

type Scroller = ComponentRef<typeof ScrollView>;

/** For what screens lay over the upper end of what scrolls. */
const ROOM_ABOVE = 100;

/** Scrolls whatever holds the view until its upper end can be seen. */
export function scrollToView(view: ComponentRef<typeof View>): void {
  for (let parent = view.parentElement; parent; parent = parent.parentElement) {
    // A row that scrolls sideways is no higher than what it holds.
    if (!('scrollTo' in parent) || parent.scrollHeight <= parent.clientHeight) continue;
    const way = view.getBoundingClientRect().top - parent.getBoundingClientRect().top;
    (parent as Scroller).scrollTo({ y: Math.max(0, parent.scrollTop + way - ROOM_ABOVE), animated: true });
    return;
  }
}
