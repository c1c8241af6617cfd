/*
 * Draws the inside of a notification: its picture, its text and its date. Each part goes through
 * `HookComponent` with a default and a component that external code may supply in its place, and
 * both are given the same props. `NotificationContent` is the outermost: its default row calls
 * `renderContent` for the text and adds the date below. Row and text can thus be replaced
 * separately.
 */
import { createContext, use, type ComponentProps, type ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextProps, type TextStyle } from 'react-native';
import type { NotificationRecord } from '@/api/records';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTranslation } from '@/i18n';
import { filterContentCss } from '@/lib/html';
import { capitalizeString, encodeEnt, titleTrim } from '@/lib/text';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Avatar } from '@/ui/images';
import { SpokenLabel } from '@/ui/labels/SpokenLabel';
import type { readerActions } from '@/ui/swipeRow';
import { linesOf } from '@/ui/react/useHasLargeText';
import { useTheme, type GlobalStyles } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { leadsNowhere, type NotificationViewModel } from '../actionButtons';

/**
 * A function and not a constant, so the setup is read while rendering and not when the module
 * loads.
 */
const hooks = () => getExternalCodeSetup().notificationsScreenApi;

type AvatarSource = ComponentProps<typeof Avatar>['source'];

/**
 * With group pictures switched off, a group's notification gets an icon. An address that starts
 * with `//` has no scheme, which a phone can't complete as a web page would, so it gets https.
 */
export const avatarSourceOf = (item: NotificationRecord, disableGroupAvatarUpload?: boolean): AvatarSource =>
  item.component === 'groups' && disableGroupAvatarUpload
    ? { fontIconName: 'user-friends', weight: 300 }
    : { uri: (item.avatar_urls?.full ?? '').replace(/^\/\//, 'https://') };

/**
 * The default picture makes no use of `notList`, which is passed on for a custom component.
 */
interface AvatarProps {
  item: NotificationViewModel;
  notificationAvatarSource: AvatarSource;
  notList?: boolean;
}

const DefaultAvatar = ({ item, notificationAvatarSource }: AvatarProps) => {
  const avatar = <Avatar size={50} source={notificationAvatarSource} />;
  // Compares with the very function `leadsNowhere`, so callers must pass that one and not an equal
  // one. The bare picture takes no touches, which leaves a tap to the row.
  if (!item.navigateToProfile || item.navigateToProfile === leadsNowhere) return avatar;
  return (
    <DebouncedTouchable key={item.id} accessibilityLabel={titleTrim(item.user?.name)} onPress={item.navigateToProfile}>
      {avatar}
    </DebouncedTouchable>
  );
};

export const NotificationAvatar = (props: AvatarProps) => (
  <HookComponent
    Default={DefaultAvatar}
    Custom={hooks().NotificationsItemWidgetAvatarComponent}
    {...props}
    styles={styles}
  />
);

/**
 * `capitalizedStrippedTitle` holds the prepared description, not `item.title`, which the default
 * text draws on a line of its own.
 */
interface DefaultTextProps {
  item: NotificationRecord;
  textStyle: StyleProp<TextStyle>;
  textProps: TextProps;
  truncate: boolean;
  capitalizedStrippedTitle: string;
  global: GlobalStyles;
}

/**
 * The title takes just the colour of `textStyle`. That style is an array, so it has to be
 * flattened before the colour can be read.
 */
const DefaultText = ({ item, textStyle, textProps, truncate, capitalizedStrippedTitle, global }: DefaultTextProps) => (
  <>
    {item.title ? (
      <Text numberOfLines={linesOf(1)} style={[global.semiboldText, { color: StyleSheet.flatten(textStyle)?.color }]}>
        {titleTrim(item.title)}
      </Text>
    ) : null}
    <RichHtmlText {...textProps} richText={capitalizedStrippedTitle} limitLines={truncate} style={textStyle} />
  </>
);

/** The whole row is one link, so the text has none of its own. */
const textOf = ({ description }: NotificationRecord, truncate: boolean) => {
  // The style rules are filtered out first, then the text is either trimmed or only has its
  // entities treated. Link tags go while their words stay: `<a href="x">Ann</a> replied` becomes
  // `Ann replied`. The pattern wants a space or `>` after the `a`, so `<abbr>` is left alone.
  // Capitalising comes last, when no link tag can stand before the first letter.
  const decoded = (truncate ? titleTrim : encodeEnt)(filterContentCss(description?.rendered ?? ''));
  return capitalizeString(decoded.replace(/<\/?a(\s[^<>]*)?>/gi, ''));
};

/**
 * `truncate` is true unless a caller says otherwise, so whoever shows the full text must pass
 * false.
 */
interface NotificationTextProps {
  item: NotificationRecord;
  truncate?: boolean;
  textColor?: string;
  navigation?: unknown;
}

/**
 * A cut text takes two lines in all: one for the description under a title, or two without one.
 * Where `linesOf` gives no number or 0, the limit is 6. Uncut text gets no limit.
 */
export const NotificationText = ({ item, truncate = true, textColor, navigation }: NotificationTextProps) => {
  const { global, colors } = useTheme();
  return (
    <HookComponent
      Default={DefaultText}
      Custom={hooks().NotificationsItemWidgetContentComponent}
      {...{ item, truncate, global, colors, navigation }}
      textStyle={[global.notificationHtml, { color: textColor ?? colors.textColor, textAlign: 'left' }]}
      textProps={truncate ? { numberOfLines: linesOf(item.title ? 1 : 2) || 6, ellipsizeMode: 'tail' } : {}}
      capitalizedStrippedTitle={textOf(item, truncate)}
    />
  );
};

interface DateProps {
  item: NotificationRecord;
  global: GlobalStyles;
  formatDateFunc: (date: string) => string;
}

const DateLine = ({ item, global, formatDateFunc }: DateProps) =>
  item.date ? <Text style={[global.itemMeta, styles.date]}>{formatDateFunc(item.date)}</Text> : null;

/** In a row that is swiped aside: what lies behind it. */
export const ReaderActionsContext = createContext<ReturnType<typeof readerActions> | undefined>(undefined);

/**
 * Inside a swiped row the context has actions, and the texts become one button for a screen
 * reader, with "unread" spoken first. Elsewhere the context is undefined, the spread adds nothing
 * and the texts stay plain.
 */
const DefaultRow = ({
  renderContent,
  item,
  global,
  formatDateFunc,
}: DateProps & { renderContent: () => ReactNode }) => {
  const actions = use(ReaderActionsContext);
  const { t } = useTranslation();
  return (
    <View {...(actions && { accessible: true, role: 'button', ...actions })} style={styles.texts}>
      {actions && item.is_new ? <SpokenLabel>{t('messages:unread')}</SpokenLabel> : null}
      {renderContent()}
      <HookComponent
        Default={DateLine}
        Custom={hooks().NotificationsItemWidgetMetadataComponent}
        {...{ item, global, formatDateFunc }}
      />
    </View>
  );
};

/**
 * Leaves out `truncate`, so the text in a row is always the cut one.
 */
type ContentProps = Look & Omit<NotificationTextProps, 'truncate'> & Pick<DateProps, 'formatDateFunc'>;

/** What happened, and when. */
export const NotificationContent = (props: ContentProps) => (
  <HookComponent
    Default={DefaultRow}
    Custom={hooks().NotificationsItemRowComponent}
    {...props}
    {...useLook(props)}
    styles={styles}
    renderContent={() => <NotificationText {...props} />}
    DefaultMetadataComponent={DateLine}
  />
);

/**
 * Also handed to the custom picture and row, so renaming a style here can break them.
 */
const styles = StyleSheet.create({
  texts: { flex: 1, justifyContent: 'center' },
  date: { marginTop: 3 },
});
