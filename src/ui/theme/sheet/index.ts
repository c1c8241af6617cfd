/*
 * Merges the style groups of the neighbouring modules into one flat record, all drawn with the
 * same ink. The spreads run in order, so if two groups held the same name, the later one would win
 * without a warning.
 */
import { accounts } from './accounts';
import { baseTexts, layout, links } from './base';
import { buttons } from './buttons';
import { activities, groups, media, members, purchases } from './community';
import { filters } from './filters';
import { forms } from './forms';
import { headers } from './headers';
import type { Ink } from './ink';
import { courses, quizzes } from './learning';
import { listItems } from './lists';
import { settings } from './settings';
import { sheets } from './sheets';
import { emptyStates, widgets } from './states';

/** Every named style that screens share, as it is before custom code changes any. */
export const createSheet = (ink: Ink) => ({
  ...baseTexts(ink),
  ...links(ink),
  ...layout(ink),
  ...headers(ink),
  ...buttons(ink),
  ...accounts(ink),
  ...forms(ink),
  ...listItems(ink),
  ...sheets(ink),
  ...filters(ink),
  ...settings(ink),
  ...emptyStates(ink),
  ...widgets(ink),
  ...activities(ink),
  ...members(ink),
  ...groups(ink),
  ...courses(ink),
  ...quizzes(ink),
  ...media(ink),
  ...purchases(ink),
});
/**
 * Follows from what createSheet returns, so a style added to a group is known here without being
 * declared again.
 */
export type GlobalStyles = ReturnType<typeof createSheet>;
