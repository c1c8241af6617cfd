/*
 * Shows a button that fetches a forum by its id and then opens the forum's screen. A press drops
 * the request before it, turns the spinner on and remembers where the user is. The answer turns
 * the spinner off, and leads to the screen or an alert only if the user hasn't moved on meanwhile.
 */
import { useRef, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'react-redux';
import type { Subscription } from 'rxjs';
import { getApi } from '@/api';
import { getNavigationService, openForumSingleScreen, type Navigation } from '@/navigation';
import { alert } from '@/platform/alert';
import { asObservable } from '@/store/effects';
import { getErrorMessage } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { Icon } from '@/ui/icons';
import { useLook } from '@/ui/theme/look';
import { useLearndashLabels } from '../../labels';

/** Opens the course's forum, once that is loaded. */
export function DiscussionButton({ forumId, navigation }: { forumId: number; navigation: Navigation }) {
  const { t, global, colors } = useLook();
  const store = useStore<RootState>();
  const label = useLearndashLabels().course;
  const [loadingForum, setLoadingForum] = useState(false);
  // The request under way, kept in a ref because changing it needs no render.
  const pending = useRef<Subscription>(undefined);

  const _onForumClick = () => {
    // Read at the press and not through a selector, so the request carries the current token and
    // the button doesn't render on store changes.
    const { config, auth } = store.getState();
    // Unsubscribing keeps an earlier answer from opening the forum a second time.
    pending.current?.unsubscribe();
    setLoadingForum(true);
    // Has to be taken before the request starts, as it is the place the answer is compared with.
    const isStillThere = getNavigationService().rememberPlace();
    const request = getApi(config).fetchForum(auth.token, { _embed: true, forumId }, config.app_id, config.app_version);
    pending.current = asObservable(request).subscribe({
      next: (forum) => {
        setLoadingForum(false);
        if (isStillThere()) openForumSingleScreen(navigation, forum);
      },
      error: (error: unknown) => {
        // Comes before the check of the place, so the button stops spinning for someone who left
        // and returns to it.
        setLoadingForum(false);
        if (isStillThere()) alert(t('home:somethingWrong'), getErrorMessage(error));
      },
    });
  };

  const ink = colors.secondaryButtonColor;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('course:discussionButton', { label })}
      aria-busy={loadingForum}
      onPress={_onForumClick}
      style={[styles.button, { backgroundColor: colors.secondaryButtonBg }]}
    >
      <View style={styles.side}>{loadingForum && <ActivityIndicator size="small" color={ink} />}</View>
      <Icon fontIconName="comments-square" weight={400} size={20} tintColor={ink} />
      <Text style={[global.semiboldText, { color: ink }]}>{t('course:discussionButton', { label })}</Text>
      <Icon fontIconName="angle-right" weight={400} size={20} tintColor={ink} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, minHeight: 46 },
  side: { width: 20 },
});
