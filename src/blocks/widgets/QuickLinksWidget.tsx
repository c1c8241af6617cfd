/*
 * Draws the links stored in a block as tall rows under a header. The view reads the links and the
 * header's look from the block, and each press hands the link's data back to QuickLinksWidget,
 * which passes the url to handleLinkClicks. A link without a url can be pressed but does nothing.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { QuickLink } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTranslation } from '@/i18n';
import { encodeEnt } from '@/lib/text';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon, MoreIcon } from '@/ui/icons';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER } from '@/ui/theme';
import type { BlockRenderProps } from '../renderer/types';
import { widgetLookOf } from './frame/WidgetFrame';
import { WidgetHeader, WidgetHeaderIcon } from './frame/WidgetHeader';

function QuickLinksWidgetView({
  block,
  global,
  colors,
  navigation,
  onLinkClick,
}: BlockRenderProps & { onLinkClick: (data: QuickLink['data']) => unknown }) {
  // Anything other than an array, including missing block data, counts as no links, so the code
  // below can rely on length and map.
  const quickLinks: QuickLink[] = Array.isArray(block.data?.quick_links) ? block.data.quick_links : [];
  const { t } = useTranslation('home');
  // The background color is split off for the frame, and the rest of the look goes to the header
  // as props.
  const { bgColor, ...look } = widgetLookOf(block);
  // Without links neither header nor frame appears, though the outer View of QuickLinksWidget
  // still renders with its wrap style. The return must stay below useTranslation, since a hook may
  // not be skipped between renders.
  if (quickLinks.length === 0) return null;

  // The index is the key, so a row is tied to its position and not to its link. That works while
  // rows keep no state of their own. The icon is optional, and the title takes up the remaining
  // width either way.
  const renderLink = ({ data, icon }: QuickLink, at: number) => (
    <DebouncedTouchable
      key={at}
      accessibilityRole="link"
      onPress={() => onLinkClick(data)}
      style={[styles.row, { backgroundColor: colors.bodyBg }]}
    >
      {icon ? <MoreIcon icon={icon} style={styles.icon} /> : null}
      <Text numberOfLines={linesOf(2)} style={[global.textSingleScreenTab, styles.title]}>
        {encodeEnt(data?.title)}
      </Text>
      <Icon fontIconName="angle-right" weight={400} size={20} tintColor={colors.textIconColor} />
    </DebouncedTouchable>
  );

  return (
    <View style={[global.widgetInner, styles.frame, { backgroundColor: bgColor, borderColor: colors.borderColor }]}>
      <HookComponent
        Default={WidgetHeader}
        Custom={getExternalCodeSetup().appPagesHooksApi.LinksWidgetTitle}
        {...look}
        {...{ quickLinks, global, colors, t, navigation }}
        WidgetIcon={<WidgetHeaderIcon icon={look.icon} color={colors.textColor} />}
        seeMoreHidden
      />
      {quickLinks.map(renderLink)}
    </View>
  );
}

/** Large rows that open addresses. The block brings them along, so nothing is loaded. */
export const QuickLinksWidget = (props: BlockRenderProps) => (
  <View style={props.plexarnWrapStyle}>
    <QuickLinksWidgetView {...props} onLinkClick={(data) => data?.url && props.handleLinkClicks(undefined, data.url)} />
  </View>
);

/**
 * The row's height is a minimum, which lets a title that wraps or uses large text make the row
 * grow.
 */
const styles = StyleSheet.create({
  frame: { borderTopWidth: StyleSheet.hairlineWidth, borderBottomWidth: StyleSheet.hairlineWidth },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 60,
    marginBottom: 10,
    marginHorizontal: GUTTER,
    paddingHorizontal: 21,
    borderRadius: 10,
  },
  icon: { width: 29, height: 29, marginEnd: 12 },
  title: { flex: 1 },
});
