/*
 * Draws a quiz's leaderboard as a table of five columns, with a button that sends the member's own
 * result. `useLeaderboard` supplies the entries and the sending state; the entries are cut to the
 * configured limit, turned into plain texts and handed to `Row`. The header and the entries go
 * through the same `Row` and the same `columns`, which keeps titles and values aligned. A column's
 * `field` must therefore be a key of what `boardItemToViewModel` returns.
 */
import { StyleSheet, Text, useWindowDimensions, View, type StyleProp, type TextStyle } from 'react-native';
import type { LeaderBoardEntry, QuizResult } from '@/api/records';
import type { Translate } from '@/i18n';
import { formatDate } from '@/lib/dates';
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { DEVICE_WIDTH, FontWeights } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { useLeaderboard } from '../useLeaderboard';

interface Props {
  result: QuizResult;
  quizId: Id;
  config: { server_url: string; language: string };
  leaderBoardOptions: { toplistDataShowLimit: number };
}

// Five columns leave a phone no room for the usual size and padding.
const FONT_SIZE = DEVICE_WIDTH < 360 ? 11 : 13;
/**
 * Caps both the drawn text and the widths computed in `Row`. If the two used different caps, the
 * letters would outgrow their columns or leave them half empty.
 */
const MAX_SCALE = 1.2;

/** `room`: what the texts need, as a multiple of the letters' size. On a narrow phone the names have less. */
const columns = [
  { field: 'index', title: 'quiz:pos', flex: 1.2, room: 2.3 },
  { field: 'name', title: 'quiz:name', flex: 5, room: 9 },
  { field: 'date', title: 'quiz:date', flex: 3, room: 5.8 },
  { field: 'point', title: 'quiz:point', flex: 1.5, room: 3.5, isFigure: true, alignItems: 'center' },
  { field: 'result', title: 'quiz:result', flex: 2, room: 4.5, isFigure: true, alignItems: 'flex-end' },
] as const;

/**
 * `place` counts from zero, so the first entry shows position 1. An entry without a result reads
 * as 0 percent, while a missing point leaves its cell empty.
 */
const boardItemToViewModel = (entry: LeaderBoardEntry, place: number, language: string, t: Translate) => ({
  index: place + 1,
  name: titleTrim(entry.name),
  date: formatDate(language, false, 'L')(entry.date),
  point: entry.point,
  result: t('quiz:resultPercent', { percent: entry.result ?? 0 }),
});

interface RowProps {
  textOf: (column: (typeof columns)[number]) => string | number | undefined;
  textStyle: StyleProp<TextStyle>;
}

/**
 * Renders one line of the table. `textOf` is asked once per column, so the caller decides whether
 * the cell holds a title or a value.
 */
function Row({ textOf, textStyle }: RowProps) {
  const { colors } = useLook();
  // With a system font scale of 1.5 the cap applies: 13 * 1.2 = 15.6 per letter. The bases then
  // add up to 25.1 * 15.6, about 392, plus 8 for the gaps. In a row 375 wide the names alone give
  // up the missing 25, as no other column may shrink.
  const letters = FONT_SIZE * Math.min(useWindowDimensions().fontScale, MAX_SCALE);
  return (
    <View accessible style={styles.row}>
      {columns.map((column) => (
        <View
          key={column.field}
          style={{
            // With a `minWidth`, phones would give the names only a share of what the others leave.
            flexBasis: column.room * letters,
            flexGrow: column.flex,
            flexShrink: column.field === 'name' ? 1 : 0,
            alignItems: 'isFigure' in column ? column.alignItems : 'flex-start',
          }}
        >
          <Text
            maxFontSizeMultiplier={MAX_SCALE}
            style={[textStyle, styles.cell, 'isFigure' in column && { color: colors.descLightTextColor }]}
          >
            {textOf(column)}
          </Text>
        </View>
      ))}
    </View>
  );
}

/** The best results of a quiz, to which the member may add theirs once. */
export function QuizLeaderboard({ result, quizId, config, leaderBoardOptions }: Props) {
  const { t, global, colors } = useLook();
  const { board, canSend, isSending, sendResult } = useLeaderboard(config, quizId, result);
  // Cutting comes before mapping, so no texts are made for entries beyond the limit. The board's
  // own order is kept, and positions simply follow it.
  const rows = board
    .slice(0, leaderBoardOptions.toplistDataShowLimit)
    .map((entry, place) => boardItemToViewModel(entry, place, config.language, t));
  return (
    <View>
      <View style={styles.heading}>
        <Text role="heading" style={global.quizCheckTitle}>
          {t('quiz:leaderBoardTitle')}
        </Text>
        {canSend && (
          <DebouncedTouchable onPress={sendResult} disabled={isSending} style={[styles.send, isSending && styles.busy]}>
            <Icon fontIconName="bookmark" weight={400} size={18} tintColor={colors.linkColor} />
            <Text style={[global.text, styles.sendLabel, { color: colors.linkColor }]}>{t('quiz:sendResult')}</Text>
          </DebouncedTouchable>
        )}
      </View>
      <View style={global.bottomBorder}>
        <Row textOf={({ title }) => t(title)} textStyle={global.tableHeaderCell} />
      </View>
      <View style={[global.bottomBorder, styles.rows]}>
        {rows.map((row) => (
          <Row key={row.index} textOf={({ field }) => row[field]} textStyle={global.tableCell} />
        ))}
      </View>
    </View>
  );
}

/**
 * `cell` stands after the passed text style in `Row`, so its font size and padding win over those
 * of the theme's table cells. The column bases are computed from the same `FONT_SIZE`.
 */
const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    flexWrap: 'wrap',
    minHeight: 44,
  },
  send: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 44 },
  sendLabel: { fontWeight: FontWeights.medium },
  busy: { opacity: 0.5 },
  rows: { paddingVertical: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  cell: { paddingHorizontal: 0, paddingVertical: 10, borderBottomWidth: 0, fontSize: FONT_SIZE },
});
