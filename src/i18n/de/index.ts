/*
 * Joins the German texts of the app's areas into one object of namespaces, from which the built-in
 * tables are made. It holds fewer texts than the English object, and a lookup that finds no German
 * goes on to English.
 */
import { start } from './start';
import { shared } from './shared';
import { auth } from './auth';
import { activity } from './activity';
import { editor } from './editor';
import { members } from './members';
import { groups } from './groups';
import { messages } from './messages';
import { forums } from './forums';
import { notifications } from './notifications';
import { blog } from './blog';
import { learn } from './learn';
import { quiz } from './quiz';
import { blocks } from './blocks';
import { media } from './media';
import { player } from './player';
import { purchases } from './purchases';
import { settings } from './settings';

/**
 * The spread is shallow: if two files had the same namespace, the later one would replace it whole
 * instead of merging its keys. A namespace therefore belongs in one file.
 */
export const de = {
  ...start,
  ...shared,
  ...auth,
  ...activity,
  ...editor,
  ...members,
  ...groups,
  ...messages,
  ...forums,
  ...notifications,
  ...blog,
  ...learn,
  ...quiz,
  ...blocks,
  ...media,
  ...player,
  ...purchases,
  ...settings,
};
