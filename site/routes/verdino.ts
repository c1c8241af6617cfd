import type { Routes } from '../server/route.ts';

export const verdino: Routes = {
  'GET verdino/dynamic-blocks': () => ['verdino/recipes', 'verdino/shop'],
};
