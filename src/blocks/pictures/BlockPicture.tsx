import { colord } from 'colord';
import { useEffect, useId, useState } from 'react';
import { View, type ImageStyle } from 'react-native';
import Svg, { FeColorMatrix, Filter, Image } from 'react-native-svg';
import type { Duotone } from '@/api/records';
import { cacheImageFile } from '@/platform/images';
import { isAndroid } from '@/platform/os';
import { AppImage, siteHeaders, useLocalAsset, useSession } from '@/ui/images';

interface Props {
  uri?: string;
  resizeMode: 'contain' | 'cover';
  style: ImageStyle;
  duotone?: Duotone;
  label?: string;
}

/** How much red, green and blue count for a colour's brightness. */
const BRIGHTNESS = [0.299, 0.587, 0.114];

/** Turns black into the shadows' colour, white into that of the highlights, and all else into what lies between. */
export const duotoneMatrix = ({ highlights, shadows }: Duotone): number[] => {
  const [light, dark] = [colord(highlights).toRgb(), colord(shadows).toRgb()];
  const rowOf = (channel: 'r' | 'g' | 'b') => [
    ...BRIGHTNESS.map((share) => (share * (light[channel] - dark[channel])) / 255),
    0,
    dark[channel] / 255,
  ];
  return [...rowOf('r'), ...rowOf('g'), ...rowOf('b'), 0, 0, 0, 1, 0];
};

/** Phones filter the colours as they are. Browsers have to be told. */
const plainColors = { colorInterpolationFilters: 'sRGB' };

/** Android's vector pictures send no headers, so one that needs the token is drawn from the disk cache. */
function useVectorSource(uri: string) {
  const { siteUrl, token } = useSession();
  const copy = useLocalAsset(uri);
  const headers = siteHeaders(uri, { siteUrl, token });
  const needsFile = isAndroid && !copy && headers !== undefined;
  const [cached, setCached] = useState<{ uri: string; file?: string }>();

  useEffect(() => {
    if (!needsFile) return undefined;
    let isCurrent = true;
    void cacheImageFile(uri, siteHeaders(uri, { siteUrl, token })).then(
      (file) => isCurrent && setCached({ uri, file }),
    );
    return () => {
      isCurrent = false;
    };
  }, [needsFile, uri, siteUrl, token]);

  if (copy) return { uri: copy };
  if (!needsFile) return { uri, headers };
  return cached?.uri === uri ? { uri: cached.file ?? uri } : undefined;
}

function DuotonePicture({ uri, resizeMode, style, duotone, label }: Props & { uri: string; duotone: Duotone }) {
  const filter = `duotone${useId().replace(/\W/g, '')}`;
  const source = useVectorSource(uri);
  return (
    <View accessible={Boolean(label)} role="img" aria-label={label} style={[style, { overflow: 'hidden' }]}>
      <Svg width="100%" height="100%">
        <Filter id={filter} {...plainColors}>
          <FeColorMatrix type="matrix" values={duotoneMatrix(duotone).join(' ')} />
        </Filter>
        {source && (
          <Image
            href={source}
            width="100%"
            height="100%"
            preserveAspectRatio={resizeMode === 'cover' ? 'xMidYMid slice' : 'xMidYMid meet'}
            filter={`url(#${filter})`}
          />
        )}
      </Svg>
    </View>
  );
}

/** The filter takes photos alone: of a drawing, phones would show nothing. */
const isDrawing = (uri: string) => /\.svg\b/i.test(uri);

/** A block's picture, in two colours if it has that filter. */
export const BlockPicture = ({ uri, duotone, label, ...look }: Props) =>
  uri && duotone?.highlights && duotone.shadows && !isDrawing(uri) ? (
    <DuotonePicture uri={uri} duotone={duotone} label={label} {...look} />
  ) : (
    <AppImage source={{ uri }} accessibilityLabel={label} {...look} />
  );
