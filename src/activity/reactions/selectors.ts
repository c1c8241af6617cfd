/*
 * Turns the raw platform settings into the values that the reaction components and the picker
 * share. The selector is memoized, so its lists and map stay the same objects until the settings
 * change; ReactionsProvider relies on this, as a new reactionEmotions makes it build a new picker.
 */
import { createSelector } from 'reselect';
import type { ReactionEmotion } from '@/api/records';
import { asList } from '@/api/validators';
import { titleTrim } from '@/lib/text';
import { getPlatformSettings, Settings } from '@/store/config';

/** The button's glyph and label while the member has not reacted. */
export type ReactionButtonLook = { icon?: string; text?: string };

export const getReactionSettings = createSelector([getPlatformSettings], (settings) => {
  // Anything that asList doesn't bring into an array counts as no reactions.
  const given = asList(settings[Settings.REACTIONS_EMOTIONS]);
  const emotions: ReactionEmotion[] = Array.isArray(given) ? given : [];
  const reactionEmotions = emotions.map((one) => ({ ...one, icon_text: one.icon_text && titleTrim(one.icon_text) }));
  const button: ReactionButtonLook | undefined = settings[Settings.REACTIONS_BUTTON];
  // A missing button stays undefined here, and that is what isBackendApiVersionOutdated tests
  // below.
  const reactionButton = button && { ...button, text: button.text && titleTrim(button.text) };
  return {
    reactionEmotions,
    reactionEmotionsMap: new Map(reactionEmotions.map((one): [number | undefined, ReactionEmotion] => [one.id, one])),
    reactionButton,
    /** The site's own reactions, rather than plain likes. */
    isReactionsEnabled: settings[Settings.REACTIONS_MODE] === 'emotions',
    isPostReactionEnabled: Boolean(
      settings[Settings.ENABLE_ACTIVITY_LIKE] || settings[Settings.ENABLE_ACTIVITY_REACTIONS],
    ),
    isCommentReactionEnabled: Boolean(settings[Settings.ENABLE_COMMENETS_REACTIONS]),
    /** Such a site can't tell who has reacted. */
    isBackendApiVersionOutdated: reactionButton === undefined,
  };
});
