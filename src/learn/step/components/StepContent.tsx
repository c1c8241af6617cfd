/*
 * Picks one of two ways to show a step's content: native blocks, or the site's page in a web view
 * that gets its event handlers from SitePage. Blocks win when there are any or when the external
 * setup forces them. The component is memoised, so a redraw of the parent passes it by while its
 * four props stay the same.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { BlocksRenderer } from '@/blocks/renderer/BlocksRenderer';
import { ContentWebView } from '@/content/webView/ContentWebView';
import { useEmbedUrlHeaders } from '@/content/webView/embedHeaders';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useLookAhead } from '@/navigation';
import { useOnline } from '@/store/react/useOnline';
import { useLook } from '@/ui/theme/look';
import { OfflineView } from '../../components/OfflineView';
import { SitePage } from '../../components/SitePage';
import type { Step } from '../types';

type Props = Pick<Step, 'viewModel' | 'pageUrl' | 'hookApi' | 'courseId'>;

/** What a step teaches: as blocks, or else as the site's page. */
export const StepContent = memo(({ viewModel, pageUrl, hookApi, courseId }: Props) => {
  const { t, global, colors } = useLook();
  const { width } = useWindowDimensions();
  const online = useOnline();
  const headers = useEmbedUrlHeaders(pageUrl);
  // Keeps one object while address and headers are unchanged, so a redraw doesn't hand the web
  // view a new source.
  const source = useMemo(() => ({ uri: pageUrl, headers }), [pageUrl, headers]);
  const blocks = useMemo(() => viewModel.contentNative, [viewModel]);
  useLookAhead(viewModel);
  // The hookApi prop is a key into the setup, which picks the custom components for this kind of
  // step.
  const { screenHooksApi, [hookApi]: hooks } = getExternalCodeSetup();
  const ground = { backgroundColor: colors.bodyFrontBg };

  // When forced, this branch is taken even with an empty list, and the page is never tried. The
  // renderer doesn't scroll because StepView already places it in a ScrollView. A window 390 wide
  // gives blocks 350 wide.
  if (screenHooksApi.forceShowBlocks || blocks.length > 0) {
    return (
      <View style={[styles.box, styles.blocks, ground]}>
        <BlocksRenderer blocks={blocks} width={width - 40} scrollEnabled={false} isContent />
      </View>
    );
  }
  // Reached only without blocks; empty content then mounts no web view at all.
  if (!viewModel.content) return null;
  return (
    <SitePage
      courseId={courseId}
      style={[styles.box, ground]}
      notice={
        <HookComponent
          Default={OfflineView}
          Custom={hooks.OfflineComponent}
          {...{ global, t }}
          containerStyle={[styles.offline, ground]}
          emptyListStyle={styles.centred}
        />
      }
    >
      {(events) => (
        <HookComponent
          Default={ContentWebView}
          Custom={hooks.WebViewContentComponent}
          {...{ online, t, source, global, colors }}
          {...events}
        />
      )}
    </SitePage>
  );
});

const styles = StyleSheet.create({
  box: { paddingBottom: 25 },
  blocks: { paddingTop: 12, paddingHorizontal: 5 },
  offline: { width: '100%', alignItems: 'center' },
  centred: { justifyContent: 'center' },
});
