import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import type { AppPageBlock, BlockStyle } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Navigation } from '@/navigation';
import { GUTTER, type ThemeRecord } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { colorOf } from '../../frame/layout';
import { kinds, layouts, type ListName, type WidgetKind } from './kinds';
import { WidgetHeader, WidgetHeaderIcon } from './WidgetHeader';

/** What every widget's view receives beside its list. */
export interface WidgetViewProps extends Look {
  title?: string;
  /** The address of a picture. */
  icon?: string;
  headerTextColor?: string;
  bgColor?: string;
  parentStyle?: BlockStyle;
  isDataLoading?: boolean;
  lastItem?: boolean;
  block?: AppPageBlock;
  navigation: Navigation;
}

/** What one of its items receives beside its record. */
export interface RowProps extends Pick<ThemeRecord, 'global' | 'colors'> {
  isLast?: boolean;
  /** Of its title. */
  textColor?: string;
}

/** A style for a colour that the site may leave empty. */
export const inColor = (color?: string) => (color ? { color } : undefined);

export const widgetLookOf = ({ data, style }: AppPageBlock) => ({
  title: data?.title,
  icon: data?.icon_url,
  headerTextColor: colorOf(style?.headerTextColor),
  bgColor: colorOf(style?.backgroundColor),
  parentStyle: { ...style?.parent_style, textColor: colorOf(style?.parent_style?.textColor) },
});

interface Props {
  /** The props of the widget's view. A custom header gets them too. */
  of: WidgetViewProps & Partial<Record<ListName, unknown>>;
  name: ListName;
  count?: number;
  /** Without it there is no "See all". */
  onSeeAll?: () => unknown;
  headerStyle?: ViewStyle;
  children: ReactNode;
}

/** A widget's placeholder while it loads, then its header and items. Without items it takes no space. */
export function WidgetFrame({ of: view, name, count, onSeeAll, headerStyle, children }: Props) {
  const { title, icon, bgColor, isDataLoading, lastItem, navigation } = view;
  const look = useLook(view);
  const { global, colors, t } = look;
  if (!isDataLoading && !count) return null;

  const { layout, seeAll, titleSlot, iconSlot }: WidgetKind = kinds[name];
  const { Placeholder, count: placeholders } = layouts[layout];
  const { appPagesHooksApi, screenHooksApi } = getExternalCodeSetup();
  const renderIcon = iconSlot && screenHooksApi[iconSlot];

  return (
    <View style={{ backgroundColor: bgColor }}>
      {isDataLoading ? (
        <Placeholder {...look} navigation={navigation} count={placeholders} title={title} />
      ) : (
        <View style={global.widgetInner}>
          <HookComponent
            Default={WidgetHeader}
            Custom={appPagesHooksApi[titleSlot]}
            {...view}
            {...look}
            WidgetIcon={renderIcon ? renderIcon({ colors }) : <WidgetHeaderIcon icon={icon} color={colors.textColor} />}
            style={headerStyle}
            seeMoreHidden={!onSeeAll}
            seeMoreHandler={onSeeAll}
            seeMoreLabel={t(seeAll)}
          />
          {children}
        </View>
      )}
      {!lastItem && <View style={layout === 'cards' ? global.bottomBorder : global.widgetBorder} />}
    </View>
  );
}

/** A row of cards that scrolls sideways. */
export const CardScroller = ({ children }: { children: ReactNode }) => (
  <ScrollView
    horizontal
    directionalLockEnabled
    showsHorizontalScrollIndicator={false}
    contentContainerStyle={styles.cards}
  >
    {children}
  </ScrollView>
);

const styles = StyleSheet.create({ cards: { paddingHorizontal: GUTTER } });
