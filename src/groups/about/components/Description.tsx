/*
 * Shows a group's description as HTML, cut short when it is long, with a button that switches
 * between the short and the full text. Presses on its links go through useLinkPress, which chooses
 * between the external route and the app's deep links by the link handling setting.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { aTagRenderer } from '@/content/html/renderers';
import { TruncatedHtml } from '@/content/html/TruncatedHtml';
import {
  getLinkHandlingSetting,
  LinkHandlingOptions,
  openExternal,
  useDeeplinkClickHandler,
  type Navigation,
} from '@/navigation';
import { selectLinkHandlingSetting } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { GroupViewModel } from '@/store/viewModels';
import { defaultLayoutAnimation } from '@/ui/device/layoutAnimation';
import { DEVICE_WIDTH, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { IconTextButton } from '../../header/IconTextButton';

/**
 * Both the limit from which a text counts as long and the size it is cut to, so the button shows
 * just where a cut is asked for.
 */
const SHORT = 142;

/** Where links are to open in the phone's browser, even those to the site's own pages do. */
const useLinkPress = (navigation: Navigation) => {
  const { attemptDeepLink } = useDeeplinkClickHandler(navigation);
  const setting = useAppSelector(selectLinkHandlingSetting);
  return async (event: unknown, url: string) => {
    // The setting is looked up again at each press while the site leaves the choice to the member.
    // If that fails the mode is undefined, and the link takes the deep link route instead of the
    // press being lost.
    const mode =
      setting === LinkHandlingOptions.askMember ? await getLinkHandlingSetting().catch(() => undefined) : setting;
    await (mode === LinkHandlingOptions.external
      ? openExternal(url, navigation, mode)
      : attemptDeepLink(false, false)(event, url));
  };
};

export const Description = ({ group, navigation }: { group: GroupViewModel; navigation: Navigation }) => {
  const { t, global, colors } = useLook();
  const [isExpanded, setIsExpanded] = useState(false);
  const onPress = useLinkPress(navigation);
  // Measured on content, while contentRendered is what gets drawn. A length of 142 is long and
  // gets the button; 141 is rendered in full without one.
  const isLong = group.content.length >= SHORT;

  const toggle = () => {
    // Has to come before the state change, as React Native's layout animations apply to the next
    // layout.
    defaultLayoutAnimation();
    setIsExpanded(!isExpanded);
  };
  return (
    <>
      <TruncatedHtml
        content={group.contentRendered}
        size={SHORT}
        showMoreButton={false}
        renderFullContent={!isLong || isExpanded}
        skipLoading
      >
        {(html) => (
          <HtmlRenderer
            source={{ html }}
            baseStyle={{ ...StyleSheet.flatten(global.textMeta), fontSize: 14, lineHeight: 21 }}
            tagsStyles={{ p: { marginTop: 0, marginBottom: GUTTER }, a: { color: colors.linkColor } }}
            contentWidth={DEVICE_WIDTH - 2 * GUTTER}
            renderers={{ a: aTagRenderer() }}
            renderersProps={{ a: { onPress } }}
            containerStyle={styles.text}
          />
        )}
      </TruncatedHtml>
      {isLong && (
        <IconTextButton
          isSecondary
          label={t(isExpanded ? 'common:showLess' : 'common:showMore')}
          after={isExpanded ? 'angle-right' : 'angle-down'}
          onPress={toggle}
        />
      )}
    </>
  );
};

// The section's own gap follows the last paragraph.
const styles = StyleSheet.create({ text: { marginBottom: -GUTTER } });
