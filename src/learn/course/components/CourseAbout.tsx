/*
 * Shows what a course says about itself: its description, its materials and its category tags, one
 * below the other in a bordered area. CourseAbout works out which of these parts exist and draws
 * nothing if there is none. The description is drawn from native blocks if there are any, and
 * otherwise as the course's embedded page of the site. Headings, the embedded page and its offline
 * notice go through HookComponent, together with the matching hook of courseSingleApi. Those hooks
 * can also hide the description or the tags.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { CourseCategory } from '@/api/records';
import { BlocksRenderer } from '@/blocks/renderer/BlocksRenderer';
import { ContentWebView } from '@/content/webView/ContentWebView';
import { useEmbedUrlHeaders } from '@/content/webView/embedHeaders';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { TextKey, Translate } from '@/i18n';
import { buildCourseEmbedUrl } from '@/lib/embedUrls';
import { openScreen, useLookAhead, type Navigation } from '@/navigation';
import type { GlobalStyles } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { MaterialsList } from '../../components/MaterialsList';
import { OfflineView } from '../../components/OfflineView';
import { SitePage } from '../../components/SitePage';
import { useLearndashLabels, type Labels } from '../../labels';
import type { FullCourse } from '../fullViewModel';
import { CourseCategoryTags } from './CourseCategoryTags';

/**
 * Both headings take these props, and CourseAbout spreads the same object into HookComponent, so a
 * custom heading gets them too.
 */
interface TitleProps {
  global: GlobalStyles;
  t: Translate;
  labels: Labels;
}

const Title = ({ text, global, t, labels }: TitleProps & { text: TextKey }) => (
  <Text role="heading" style={[global.courseRoundBoxTitleAbove, styles.inset]}>
    {t(text, { label: labels.course })}
  </Text>
);

/**
 * Either source of a description is enough for the heading: blocks, found or forced, or a content
 * that isn't empty.
 */
const DescriptionTitle = (props: TitleProps & { shouldRenderBlocks: boolean; courseVM: FullCourse }) =>
  props.shouldRenderBlocks || props.courseVM.content ? <Title {...props} text="course:descriptionTitle" /> : null;

const MaterialsTitle = (props: TitleProps) => <Title {...props} text="course:courseMaterials" />;

/**
 * It stands at module level so that its identity stays the same between renders. Defined inside
 * DescriptionPage it would be a new component type each time, and React would mount the web view
 * anew.
 */
const Page = (props: Parameters<typeof ContentWebView>[0]) => <ContentWebView {...props} disableLoadingPadding />;

/** The course's page of the site. The member's token goes with it only if it really lies on the site. */
function DescriptionPage({ link, online }: { link: string; online: boolean }) {
  const { t, global, colors } = useLook();
  const hooks = getExternalCodeSetup().courseSingleApi;
  const headers = useEmbedUrlHeaders(link);
  // The source keeps its identity while link and headers stay the same. A new object on each
  // render could make the web view load the page again.
  const source = useMemo(() => ({ uri: buildCourseEmbedUrl(link), headers }), [link, headers]);
  // SitePage takes the offline notice as an element, but the page as a function, because it hands
  // in the events the web view has to report. They are spread last and so win over props of the
  // same name.
  return (
    <SitePage
      notice={
        <HookComponent
          Default={OfflineView}
          Custom={hooks.WebViewOfflineComponent}
          global={global}
          t={t}
          containerStyle={styles.offline}
          emptyListStyle={styles.offline}
        />
      }
    >
      {(events) => (
        <HookComponent
          Default={Page}
          Custom={hooks.WebViewDescriptionComponent}
          {...{ online, t, source, global, colors }}
          {...events}
        />
      )}
    </SitePage>
  );
}

/** A course's description, materials and categories. */
export function CourseAbout({
  courseVM,
  online,
  navigation,
}: {
  courseVM: FullCourse;
  online: boolean;
  navigation: Navigation;
}) {
  const { content, contentNative, materials, link } = courseVM;
  const { t, global, colors } = useLook();
  const titles = { global, t, labels: useLearndashLabels() };
  // The blocks get the window's width less 40: 5 of padding here and the 15 they keep themselves
  // make 20 at each side. A window of 390 leaves them 350.
  const { width } = useWindowDimensions();
  const { courseSingleApi: hooks, screenHooksApi } = getExternalCodeSetup();
  // This and the other hooks have to stay above the early return below, since React needs the same
  // hooks in the same order on every render.
  useLookAhead(courseVM);

  // Hidden tags become undefined, so the plain truth tests below leave out the tags and the
  // divider above them.
  const tags = hooks.isCategoryTagsHidden(courseVM) ? undefined : courseVM.categories;
  // All five have to be empty. Without this return an empty course would still draw the area's
  // borders and its 48 of vertical padding.
  if (!courseVM.contentShort && !contentNative.length && !content && !tags && !materials) return null;

  // Three blocks give true. No blocks give false, unless custom code forces them, and then the
  // embedded page isn't used even if the list is empty.
  const shouldRenderBlocks = Boolean(screenHooksApi.forceShowBlocks) || contentNative.length > 0;
  // This governs the heading, both forms of the description and the divider after it. Materials
  // and tags still show.
  const showsDescription = !hooks.isCourseDescriptionHidden(courseVM);
  const divider = <View style={[styles.divider, { backgroundColor: colors.borderColor }]} />;
  // The category opens 100 ms after the tap, with its name as the screen's title. The caller gets
  // the timer's id back and has no use for it.
  const toCourseCategory = ({ id, name }: CourseCategory) =>
    setTimeout(() => openScreen(navigation, 'CoursesCategorySingleScreen', { title: name, categoryId: id }), 100);

  // A divider belongs to the part above it and is drawn if the next part follows: description
  // before materials, materials before tags. So none is left at the end of the area.
  return (
    <View style={[styles.area, { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor }]}>
      {showsDescription && (
        <>
          <HookComponent
            Default={DescriptionTitle}
            Custom={hooks.CourseDescriptionSectionTitle}
            {...titles}
            {...{ shouldRenderBlocks, courseVM }}
          />
          {shouldRenderBlocks && (
            <View style={styles.blocks}>
              <BlocksRenderer blocks={contentNative} width={width - 40} scrollEnabled={false} isContent />
            </View>
          )}
          {!shouldRenderBlocks && content && link ? <DescriptionPage link={link} online={online} /> : null}
          {(shouldRenderBlocks || content) && materials ? divider : null}
        </>
      )}
      {materials ? (
        <>
          <HookComponent Default={MaterialsTitle} Custom={hooks.CourseMaterialsSectionTitle} {...titles} />
          <View style={styles.inset}>
            <MaterialsList materials={materials} hookApi="courseSingleApi" />
          </View>
          {tags && divider}
        </>
      ) : null}
      {tags && (
        <View style={styles.inset}>
          <CourseCategoryTags list={tags} toCourseCategory={toCourseCategory} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  area: {
    marginTop: 28,
    paddingVertical: 24,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  inset: { paddingHorizontal: 20 },
  // Blocks keep 15 free at each side themselves.
  blocks: { paddingHorizontal: 5 },
  divider: { height: StyleSheet.hairlineWidth, margin: 20 },
  offline: { width: '100%', height: 300 },
});
