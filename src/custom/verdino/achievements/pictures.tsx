/*
 * Draws the round badge of an achievement and the icon of its steps. `Badge` chooses among three
 * drawings: a vector medal where there is no picture, a desaturated SVG image where it is to be
 * grey, and the app's ordinary image otherwise, with both pictures clipped to a circle. `StepIcon`
 * chooses in the same way between a given picture and drawn footsteps.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Ellipse, FeColorMatrix, Filter, Image, Path } from 'react-native-svg';
import { AppImage } from '@/kit';
import { circle, Picture } from '../kit/pictures';

const DefaultBadge = ({ size, isGrey }: { size: number; isGrey?: boolean }) => (
  <Svg width={size} height={size} viewBox="0 0 80 80">
    <Circle cx={40} cy={40} r={40} fill={isGrey ? '#ececec' : '#fdeec2'} />
    <Path d="M30 42l-5 25 15-7 15 7-5-25z" fill={isGrey ? '#999' : '#9bb167'} />
    <Circle cx={40} cy={33} r={18} fill={isGrey ? '#b5b5b5' : '#f2b134'} />
    <Path d="M40 22l3.3 7 7.7 1-5.6 5.3 1.4 7.7-6.8-3.8-6.8 3.8 1.4-7.7L29 30l7.7-1z" fill="#fff" />
  </Svg>
);

function GreyImage({ uri, size }: { uri: string; size: number }) {
  // React's ids can hold signs such as colons, which are stripped so that the id fits into
  // `url(#…)`. One id per instance keeps the filters of several grey badges apart.
  const id = `grey${useId().replace(/\W/g, '')}`;
  return (
    <Svg width={size} height={size}>
      <Filter id={id}>
        <FeColorMatrix type="saturate" values="0" />
      </Filter>
      <Image href={{ uri }} width={size} height={size} preserveAspectRatio="xMidYMid slice" filter={`url(#${id})`} />
    </Svg>
  );
}

export function Badge({
  uri,
  size,
  isGrey,
  resizeMode = 'cover',
}: {
  uri?: string;
  size: number;
  isGrey?: boolean;
  /**
   * Reaches only the coloured picture; a grey one is cropped to fill its square in either case.
   */
  resizeMode?: 'cover' | 'contain';
}) {
  // An empty address counts as none.
  if (!uri) return <DefaultBadge size={size} isGrey={isGrey} />;
  return (
    <View style={[circle(size), styles.clipped]}>
      {isGrey ? (
        <GreyImage uri={uri} size={size} />
      ) : (
        <AppImage source={{ uri }} resizeMode={resizeMode} style={{ width: size, height: size }} />
      )}
    </View>
  );
}

/** Footsteps, unless the block has its own picture. */
export const StepIcon = ({ uri }: { uri?: string }) =>
  uri ? (
    <Picture uri={uri} style={styles.step} />
  ) : (
    <Svg width={20} height={20} fill="#4f3422">
      <Ellipse cx={5.5} cy={9} rx={3.2} ry={5} />
      <Circle cx={6} cy={17.5} r={2.4} />
      <Ellipse cx={14.5} cy={5} rx={3.2} ry={5} />
      <Circle cx={14} cy={13.5} r={2.4} />
    </Svg>
  );

const styles = StyleSheet.create({ clipped: { overflow: 'hidden' }, step: { width: 20, height: 20 } });
