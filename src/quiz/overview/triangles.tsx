/*
 * Draws a small triangle as SVG and derives the sideways ones by rotating it. The start and end
 * variants choose left or right by the layout direction at each render, so they point outwards
 * from what they enclose.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { View } from 'react-native';
import Svg, { Polygon } from 'react-native-svg';
import { isRtl } from '@/platform/layoutDirection';

/**
 * With h = 5 the drawing is 10 wide and 7 high. Rotation doesn't change the space it takes in the
 * layout.
 */
interface Props {
  /** Half its base. */
  h?: number;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** Points upwards. */
export const Triangle = ({ h = 15, color = 'gray', style }: Props) => (
  <View aria-hidden style={style}>
    <Svg width={2 * h} height={1.4 * h}>
      <Polygon points={`${h},0 ${2 * h},${1.4 * h} 0,${1.4 * h}`} fill={color} />
    </Svg>
  </View>
);

/**
 * The rotation comes last in the list, so it replaces a transform given in style.
 */
const turned = (rotate: string) => (props: Props) => (
  <Triangle {...props} style={[props.style, { transform: [{ rotate }] }]} />
);

export const TriangleLeft = turned('-90deg');
export const TriangleRight = turned('90deg');
export const TriangleStart = (props: Props) => (isRtl() ? <TriangleRight {...props} /> : <TriangleLeft {...props} />);
export const TriangleEnd = (props: Props) => (isRtl() ? <TriangleLeft {...props} /> : <TriangleRight {...props} />);
