/*
 * Draws a course as a row: the cover at the start, then the title with author and date below it,
 * and the download control at the end. The state comes from `useCourseCard` and goes whole to the
 * shared parts. Title, author and date can each be replaced through the hooks setup, which is why
 * they are small components with props of their own and not written out in `Row`.
 */
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { formatDate } from '@/lib/dates';
import { useAppSelector } from '@/store/react/useAppSelector';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER } from '@/ui/theme';
import type { Look } from '@/ui/theme/look';
import { WithDownloadStatus, type DownloadStatusProps } from '../offline/controls/WithDownloadStatus';
import { CardCover, CardDownload, CardProgress, CardTouchable } from './parts';
import { useCourseCard, type CardProps } from './useCourseCard';
import { WidgetItemCourseUserConnected } from './WidgetItemCourseUser';

/**
 * Gives a text's style under the text's own name: `Styled<'date'>` asks for `styles.date`. A
 * replacement finds it in the same place as the default does.
 */
type Styled<Name extends string> = { styles: Record<Name, StyleProp<TextStyle>> };

const Title = (props: Styled<'title'> & { title: string }) => (
  <Text numberOfLines={linesOf(2)} style={props.styles.title}>
    {props.title}
  </Text>
);

/**
 * The choice to hide is made in here and not in `Row`. A replacement is therefore rendered even
 * when the author is to be hidden, and has to heed `hideAuthor` itself.
 */
const Author = ({ hideAuthor, ...props }: Look & { userId?: number; hideAuthor: boolean }) =>
  hideAuthor ? null : <WidgetItemCourseUserConnected {...props} />;

/**
 * `showDate` is likewise left to the component. It is false without access to the course or
 * without a date, and in the latter case `date` is an empty text.
 */
const DateLine = (props: Styled<'date'> & { showDate: boolean; date: string }) =>
  props.showDate ? <Text style={props.styles.date}>{props.date}</Text> : null;

/**
 * Shared by the cover and its progress bar, so they change together: 118 less two insets of 10
 * leaves 98 for the bar.
 */
const COVER_WIDTH = 118;
const INSET = 10;

function Row(props: CardProps & DownloadStatusProps) {
  const card = useCourseCard(props);
  const { viewModel, global, colors } = card;
  const { title, authorId, hasAccess, modifiedDate } = viewModel;
  const language = useAppSelector(({ config }) => config.language);
  const hooks = getExternalCodeSetup().coursesHooksApi;
  return (
    <CardTouchable card={card} style={styles.row}>
      <CardCover card={card} isRow style={[styles.cover, { borderColor: colors.borderColor }]}>
        <View style={styles.progress}>
          <CardProgress card={card} width={COVER_WIDTH - 2 * INSET} unfilledColor="rgba(204, 204, 204, 0.5)" />
        </View>
      </CardCover>
      <View style={styles.texts}>
        <HookComponent
          Default={Title}
          Custom={hooks.CourseTitleComponent}
          styles={{ title: [global.widgetItemTitle, { color: colors.headingsColor }] }}
          title={title}
        />
        <View style={styles.below}>
          <View style={styles.details}>
            <HookComponent
              Default={Author}
              Custom={hooks.CourseAuthorComponent}
              global={global}
              colors={colors}
              userId={authorId}
              hideAuthor={card.hideAuthor}
            />
            <HookComponent
              Default={DateLine}
              Custom={hooks.CourseDateComponent}
              showDate={hasAccess && Boolean(modifiedDate)}
              styles={{ date: [global.itemMeta, styles.date] }}
              date={modifiedDate ? formatDate(language, false, 'LL')(modifiedDate) : ''}
            />
          </View>
          <View style={styles.download}>
            <CardDownload card={card} size={36} />
          </View>
        </View>
      </View>
    </CardTouchable>
  );
}

/** A course as a row. */
export const CourseListItem = WithDownloadStatus<CardProps>(Row);

/**
 * The texts take the width that the cover leaves, and the details what remains beside the 50 of
 * the download column. That column is there even without a control in it, so author and date have
 * the same room in each row. The height is a minimum, so larger text can make the row grow.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', minHeight: 110, marginTop: 14, marginHorizontal: GUTTER },
  cover: { width: COVER_WIDTH, height: 108, borderWidth: StyleSheet.hairlineWidth },
  progress: { padding: INSET },
  texts: { flex: 1, marginStart: 15, paddingTop: 4 },
  below: { flex: 1, flexDirection: 'row' },
  details: { flex: 1 },
  date: { marginVertical: 2, fontWeight: '500' },
  download: { width: 50, top: 3, alignItems: 'flex-end', justifyContent: 'flex-end' },
});
