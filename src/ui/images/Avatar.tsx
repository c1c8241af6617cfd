/*
 * Draws a member or group as a disc with an optional online dot. The source is first mapped, which
 * swaps the site's placeholders for a glyph or a bundled picture. A glyph then goes straight onto
 * a tinted disc, while a picture goes through `Picture`, whose ground turns white once it has
 * loaded. The online state comes from the store by way of the feature parts, both for the dot and
 * for the spoken name.
 */
import { useState } from 'react';
import { StyleSheet, View, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { shadeColor } from '@/lib/colors';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getFeatureParts } from '../featureParts';
import { Icon, type IconProps } from '../icons';
import { SpokenLabel } from '../labels/SpokenLabel';
import { SUCCESS_COLOR, useTheme, WHITE_COLOR } from '../theme';
import { AppImage, type AppImageProps } from './AppImage';
import groupPicture from './group.png';
import memberPicture from './profile-avatar-blank.png';

type Glyph = Pick<IconProps, 'fontIconName' | 'weight'>;
type Source = AppImageProps['source'] | Glyph;

interface Props extends Omit<AppImageProps, 'source' | 'style'> {
  size?: number;
  source: Source;
  type?: 'member' | 'group';
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  /** Shows a dot while this member is online. */
  onlineStatusId?: string | number;
  onlineStatusStyle?: StyleProp<ViewStyle>;
}

const defaultPictures = { member: memberPicture, group: groupPicture };

const isGlyph = (source: Source): source is Glyph =>
  typeof source === 'object' && source !== null && 'fontIconName' in source;

/** The pictures that the site gives to those without one are drawn by the app. */
const mapSource = (source: Source, type: 'member' | 'group'): Source => {
  // Bundled pictures, glyphs and null have no `uri`; they pass all the checks below and come back
  // unchanged.
  const uri = typeof source === 'object' && source && 'uri' in source ? source.uri : undefined;
  // Only an empty text asks for the default picture. A source that is missing altogether stays so,
  // and its disc is transparent.
  if (uri === '') return defaultPictures[type];
  // Checked before "gravatar", so an address that contains both words becomes the glyph.
  if (uri?.includes('mystery-man')) return { fontIconName: 'user', weight: 300 };
  if (uri?.includes('mystery-group')) return { fontIconName: 'user-friends', weight: 300 };
  // In HTML "&#038;" stands for "&", so dropping "#038;" turns "s=96&#038;d=mm" into "s=96&d=mm".
  // The new source holds nothing but the address.
  return uri?.includes('gravatar') ? { uri: uri.replaceAll('#038;', '') } : source;
};

/**
 * Without an id, or with 0 or an empty one, the answer is false and the feature parts aren't
 * asked.
 */
const useIsOnline = (id?: string | number) =>
  useAppSelector((state) => Boolean(id) && getFeatureParts().getUserOnlineStatus(state, id!));

/** What a screen reader says where a label of its own takes the place of what the picture says. */
export function useNameWithStatus(name: string | undefined, id?: string | number) {
  const { t } = useTranslation();
  // With "Online" as the translation, "Ann" becomes "Ann, Online"; the name of a member who is
  // offline is returned as it is.
  return useIsOnline(id) ? `${name}, ${t('common:isOnline')}` : name;
}

/** Pictures with transparent parts are drawn on white, but an empty white disc would glare on a dark site. */
const Picture = ({ source, disc, onLoad, ...image }: AppImageProps & { disc: StyleProp<ViewStyle> }) => {
  const { colors } = useTheme();
  const picture = typeof source === 'object' && source && 'uri' in source ? source.uri : undefined;
  // Holds the address that has loaded and not just a yes or no: when a list row gets another
  // picture, the two differ and the tint returns until the new one is there.
  const [loaded, setLoaded] = useState<string | null>();
  // A bundled picture has no address and gets the white ground at once.
  const ground = picture && loaded !== picture ? shadeColor(colors.textColor, 0.08) : WHITE_COLOR;
  const showLoaded = () => {
    // The caller's `onLoad` was taken out of the props above, so it has to be called from here.
    setLoaded(picture);
    onLoad?.();
  };
  return (
    <View style={[disc, { backgroundColor: source ? ground : 'transparent' }]}>
      <AppImage {...image} source={source} onLoad={showLoaded} />
    </View>
  );
};

/** The round picture of a member or a group. */
export const Avatar = ({ size = 50, source, type = 'member', style, imageStyle, ...others }: Props) => {
  // The status props are taken out so that they don't end up on the image.
  const { onlineStatusId, onlineStatusStyle, ...imageProps } = others;
  const { colors } = useTheme();
  const { t } = useTranslation();
  const isOnline = useIsOnline(onlineStatusId);
  const shown = mapSource(source, type);
  const square = { width: size, height: size };
  // `imageStyle` comes last and may override the size and the radius, which for a size of 50 is
  // 25.
  const disc = [square, styles.disc, { borderRadius: size / 2 }, imageStyle as StyleProp<ViewStyle>];

  // The remaining image props, a label or `onLoad` among them, reach only the picture; a glyph
  // gets just its size and colour.
  return (
    <View style={style}>
      {isGlyph(shown) ? (
        <View style={[disc, { backgroundColor: shadeColor(colors.textColor, 0.08) }]}>
          <Icon {...shown} size={size} tintColor={colors.textIconColor} />
        </View>
      ) : (
        <Picture {...imageProps} source={shown} disc={disc} style={[square, imageStyle]} />
      )}
      {isOnline && (
        <>
          <View style={[styles.ring, onlineStatusStyle]}>
            <View style={styles.dot} />
          </View>
          <SpokenLabel>{t('common:isOnline')}</SpokenLabel>
        </>
      )}
    </View>
  );
};

/**
 * The dot of 10 is centred in a ring of 12, which leaves a white rim of 1 around it. `end` moves
 * it to the other side in right-to-left layouts.
 */
const styles = StyleSheet.create({
  disc: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
  ring: {
    position: 'absolute',
    top: 1,
    end: 0.5,
    width: 12,
    height: 12,
    borderRadius: 6,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: WHITE_COLOR,
  },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: SUCCESS_COLOR },
});
