/*
 * Sorts the children of a settings list into groups in one pass, keeping their order within items
 * and within other elements.
 */
import { Children, isValidElement, type ReactElement, type ReactNode } from 'react';
import { Header, Item, type HeaderProps, type ItemProps } from './markers';

export interface Group {
  header?: HeaderProps;
  items: ItemProps[];
  others: ReactElement[];
}

/** A header starts a group, and what follows belongs to it. */
export const groupChildren = (children: ReactNode): Group[] => {
  const groups: Group[] = [];
  const start = (header?: HeaderProps): Group => {
    const group = { header, items: [], others: [] };
    groups.push(group);
    return group;
  };

  // Text, numbers and empty children such as null or false are dropped here.
  for (const child of Children.toArray(children).filter(isValidElement)) {
    if (child.type === Header) {
      start(child.props as HeaderProps);
      continue;
    }
    // Whatever comes before the first header opens a group without one.
    const { items, others } = groups.at(-1) ?? start();
    if (child.type === Item) items.push(child.props as ItemProps);
    else others.push(child);
  }
  return groups;
};
