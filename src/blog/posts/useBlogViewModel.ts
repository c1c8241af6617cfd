/*
 * Turns a post into its view model, memoized so that only another post object or another language
 * builds it anew.
 */
import { useMemo } from 'react';
import type { BlogPost } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';
import { blogToViewModel } from '../viewModels';

export function useBlogViewModel(post: BlogPost) {
  const language = useAppSelector(({ config }) => config.language);
  return useMemo(() => blogToViewModel(post, { language }), [post, language]);
}

export type BlogViewModel = ReturnType<typeof useBlogViewModel>;
