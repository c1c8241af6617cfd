import { useMemo, useState, type ComponentProps } from 'react';
import {
  Image,
  View,
  type ImageProps,
  type ImageSourcePropType,
  type ImageURISource,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { CachedImage } from '@/platform/cachedImage';
import type { ImageSize } from '@/platform/images';
import { isIos } from '@/platform/os';
import { loadableAddress } from '@/store/config';
import { useRetryOnline } from '../react/useRetryOnline';
import { siteHeaders, useSession, type Headers } from './siteHeaders';
import { RemoteSvg } from './RemoteSvg';
import { noteImageSize } from './useImageSize';
import { useLocalAsset } from './useLocalAsset';

export interface RemoteImage {
  uri?: string | null;
  headers?: Headers;
}

export interface AppImageProps
  extends
    Omit<ImageProps, 'source' | 'src' | 'onError' | 'onLoad'>,
    Pick<ComponentProps<typeof CachedImage>, 'contentPosition'> {
  source?: ImageSourcePropType | RemoteImage | null;
  svgProps?: Partial<ComponentProps<typeof RemoteSvg>>;
  onLoad?: () => void;
}

const isRemote = (source: AppImageProps['source']): source is RemoteImage =>
  typeof source === 'object' && source !== null && 'uri' in source;

/** The downloaded copy, or else the address with what its host may know of the member. */
const useRemote = ({ uri, headers }: RemoteImage): ImageURISource | undefined => {
  const { siteUrl, token } = useSession();
  const url = typeof uri === 'string' ? uri : '';
  const copy = useLocalAsset(url);

  return useMemo(() => {
    if (!url) return undefined;
    if (copy) return { uri: copy };
    const address = loadableAddress(url, siteUrl);
    return { uri: address.replace(/\/$/, ''), headers: siteHeaders(address, { token, siteUrl }, headers) };
  }, [url, copy, token, siteUrl, headers]);
};

/**
 * VoiceOver reads only what is an element of its own. TalkBack reads whatever has a label, but leaves elements out of
 * the name of the link around them.
 */
const describePicture = ({
  alt,
  'aria-label': label = alt,
  accessibilityLabel = label,
  accessible,
}: Pick<AppImageProps, 'alt' | 'aria-label' | 'accessibilityLabel' | 'accessible'>) => ({
  accessibilityLabel,
  accessible: accessible ?? (isIos && Boolean(accessibilityLabel)),
});

/** React Native's own image tries once more, and tells when the network is back: without it, both have failed. */
const SecondTry = ({ onReconnected, ...props }: ImageProps & { onReconnected: () => void }) => {
  useRetryOnline(onReconnected);
  return <Image {...props} />;
};

/** Every picture from the site or elsewhere. Without an `alt` it is decoration, and screen readers pass over it. */
export const AppImage = ({ source, svgProps, ...props }: AppImageProps) => {
  const { alt: _alt, 'aria-label': _label, ...others } = { ...props, ...describePicture(props) };
  const remote = useRemote(isRemote(source) ? source : {});
  // Lists draw other pictures with the same component, so a failure belongs to its own one.
  const picture = remote?.uri ?? source;
  const [failed, setFailed] = useState<AppImageProps['source'] | string>();

  const drawn = isRemote(source) ? remote : source;
  if (!drawn) return null;
  const onLoad = (size: ImageSize) => {
    if (isRemote(source) && source.uri) noteImageSize(source.uri, size);
    others.onLoad?.();
  };
  if (remote?.uri?.endsWith('svg')) {
    return (
      <View {...describePicture(props)} style={others.style as StyleProp<ViewStyle>}>
        <RemoteSvg uri={remote.uri} width="100%" height="100%" onLoad={onLoad} {...svgProps} />
      </View>
    );
  }
  if (failed === picture) return <SecondTry {...others} source={drawn} onReconnected={() => setFailed(undefined)} />;
  return (
    <CachedImage
      {...others}
      source={drawn}
      recyclingKey={remote?.uri}
      onLoad={onLoad}
      onError={() => setFailed(picture)}
    />
  );
};
