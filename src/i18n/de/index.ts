import { start } from './start';
import { shared } from './shared';
import { auth } from './auth';
import { members } from './members';
import { groups } from './groups';
import { forums } from './forums';
import { notifications } from './notifications';
import { learn } from './learn';
import { quiz } from './quiz';
import { blocks } from './blocks';
import { media } from './media';
import { settings } from './settings';

export const de = {
  ...start,
  ...shared,
  ...auth,
  ...members,
  ...groups,
  ...forums,
  ...notifications,
  ...learn,
  ...quiz,
  ...blocks,
  ...media,
  ...settings,
};
