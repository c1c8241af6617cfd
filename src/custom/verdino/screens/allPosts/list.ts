/*
 * Loads a post type's items from a REST endpoint and narrows them on the phone, so a search or a
 * category sends no request. `useAllPosts` keeps the full list beside the visible one: a
 * successful load replaces both, while the filters rebuild the visible one from the full one.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { holdsText, titleTrim, useRetryOnline } from '@/kit';
import { getJson } from '../../kit/getJson';
import { withoutRestricted } from '../../kit/restrictedAccess';
import type { AllPostsParams } from '../../kit/seeAll';
import { listOf } from '../../kit/utils';
import type { Restrictable, Texts } from '../../types';

export interface ListItem extends Restrictable, Texts<'link' | 'featured_image'> {
  title?: { rendered?: string };
  /** Names, with commas between them. */
  categories?: string;
  verdino_fields?: Texts<
    'block_field_1' | 'block_field_2' | 'deep_link_key' | 'primary_graphic_key' | 'background_image_key' | 'cta_key'
  >;
}

export const ALL_CATEGORIES = 'All Categories';

export const titleOf = (item: ListItem) => titleTrim(item.title?.rendered);

/** For a post type without Verdino's field, WordPress sends a list of ids under that name. */
export const categoriesOf = ({ categories }: ListItem) => (typeof categories === 'string' ? categories : '');

export const withTitle = (items: ListItem[], text: string) => items.filter((item) => holdsText(titleOf(item), text));

/**
 * Matches part of the text: 'One' finds 'One, Two', but 'Oneness' as well. Without a name all
 * items stay, as every string includes the empty one.
 */
const inCategory = (items: ListItem[], name?: string) =>
  items.filter((item) => categoriesOf(item).includes(name || ''));

function categoryNames(items: ListItem[]) {
  const names = items
    .map(categoriesOf)
    .flatMap((text) => (text.includes(',') ? text.split(',').map((name) => name.trim()) : text));
  // 'One, Two' and 'Two' give 'One' and 'Two' once each. Items without categories leave an empty
  // name, which drops out here.
  return [...new Set(names)].filter(Boolean);
}

/**
 * Undefined stands for a failure, which the caller can thus tell from an empty list.
 */
async function fetchItems({ mapData, directoryVisibility }: AllPostsParams): Promise<ListItem[] | undefined> {
  const endpoint = mapData?.rest_endpoint;
  if (!endpoint) return undefined;
  const body = await getJson<ListItem[]>(`${endpoint}${endpoint.includes('?') ? '&' : '?'}per_page=100`).catch(
    () => undefined,
  );
  if (!Array.isArray(body)) return undefined;
  return directoryVisibility === 'hide' ? withoutRestricted(listOf(body)) : listOf(body);
}

/** A block's whole list. Loading, searching and choosing a category each start from all items: the last one decides. */
export function useAllPosts(params: AllPostsParams) {
  const { category, mapData } = params;
  const [all, setAll] = useState<ListItem[]>([]);
  const [data, setData] = useState<ListItem[]>([]);
  const [searchText, setSearchText] = useState('');
  const [selectedCategory, setSelectedCategory] = useState('');
  // Holds the params instead of a flag, so `isLoading` is true in the very render that brings
  // another category, before the effect has run.
  const [loadedFor, setLoadedFor] = useState<AllPostsParams>();
  const [isRefreshing, setRefreshing] = useState(false);
  const latest = useRef(0);

  const load = () => {
    const request = ++latest.current;
    void fetchItems(params).then((items) => {
      // A slow answer to an earlier load must not overwrite a later one.
      if (request !== latest.current) return;
      if (items) {
        setAll(items);
        setData(inCategory(items, category));
      }
      // Set after a failure too, or the loading state would never end. The items held so far stay.
      setLoadedFor(params);
      setRefreshing(false);
    });
  };
  const open = useEffectEvent(load);
  useEffect(() => open(), [category, mapData]);
  // Once items are held, a returning network leaves the list and its filters alone.
  useRetryOnline(all.length ? undefined : load);

  return {
    data,
    searchText,
    selectedCategory,
    categories: categoryNames(all),
    isLoading: !loadedFor || loadedFor.category !== category || loadedFor.mapData !== mapData,
    isRefreshing,
    onRefresh: () => {
      setRefreshing(true);
      load();
    },
    onSearch: (text: string) => {
      setSearchText(text);
      setData(withTitle(all, text));
    },
    onSelectCategory: (name: string) => {
      setSelectedCategory(name);
      setData(name === ALL_CATEGORIES ? all : inCategory(all, name));
    },
  };
}
