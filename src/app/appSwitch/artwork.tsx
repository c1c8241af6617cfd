/*
 * Draws the logo and the two slide pictures as vector shapes. The pictures share one canvas of 320
 * by 300 units, and smaller pieces such as the phone, the text bars and the code pattern are
 * placed on it by coordinates. Later shapes cover earlier ones, so the order of elements decides
 * what lies in front.
 */
import type { ReactNode } from 'react';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';
import { TQ_DARK_COLOR, TQ_SIGNATURE_ORANGE_COLOR } from '@/ui/theme';

const PALE = '#eceef5';
const SAND = '#f6c9a4';
const GREEN = '#4a9d7c';

/** A phone within the window of a browser: the site, and the app that is made of it. */
export const LogoMark = ({ color }: { color: string }) => (
  <Svg width={64} height={64} viewBox="0 0 64 64">
    <Rect x={6} y={12} width={52} height={38} rx={7} fill="none" stroke={color} strokeWidth={4} />
    <Path d="M6 23H58" stroke={color} strokeWidth={4} />
    <Rect x={34} y={28} width={20} height={32} rx={5} fill={TQ_SIGNATURE_ORANGE_COLOR} />
    <Path d="M41 54H47" stroke="#ffffff" strokeWidth={2.5} strokeLinecap="round" />
  </Svg>
);

/**
 * Fills whatever box the parent gives it, and the view box scales the drawing to fit without
 * distortion. It is hidden from screen readers, as the text of the slide carries the meaning.
 */
const Picture = ({ children }: { children: ReactNode }) => (
  <Svg width="100%" height="100%" viewBox="0 0 320 300" aria-hidden>
    {children}
  </Svg>
);

/**
 * A bar standing for a line of text; the radius is half the height of 7, which makes the ends
 * fully round.
 */
const Line = ({ x, y, width, fill = '#cfd3e2' }: { x: number; y: number; width: number; fill?: string }) => (
  <Rect x={x} y={y} width={width} height={7} rx={3.5} fill={fill} />
);

interface PhoneProps {
  x: number;
  y: number;
  /** The colour that its site gave the app. */
  color: string;
  /**
   * Enlarges the phone from its top left corner; 1 means 116 by 228 units.
   */
  scale?: number;
}

/**
 * Everything inside is laid out for a phone at the origin. The translation comes before the scale,
 * so `x` and `y` stay in canvas units whatever the size. The coloured header repeats the screen's
 * corner radius of 13, otherwise it would stick out at the top corners.
 */
const AppOnPhone = ({ x, y, color, scale = 1 }: PhoneProps) => (
  <G transform={`translate(${x} ${y}) scale(${scale})`}>
    <Rect width={116} height={228} rx={18} fill={TQ_DARK_COLOR} />
    <Rect x={6} y={6} width={104} height={216} rx={13} fill="#ffffff" />
    <Path d="M6 40V19A13 13 0 0 1 19 6H97A13 13 0 0 1 110 19V40Z" fill={color} />
    <Line x={18} y={22} width={44} fill="#ffffff" />
    <Rect x={16} y={50} width={84} height={52} rx={7} fill={color} opacity={0.25} />
    <Path d="M16 95L40 72L58 88L74 76L100 97A7 7 0 0 1 93 102H23A7 7 0 0 1 16 95Z" fill={color} />
    {[116, 146].map((top) => (
      <G key={top}>
        <Circle cx={26} cy={top + 10} r={9} fill={color} opacity={0.5} />
        <Line x={42} y={top + 2} width={54} />
        <Line x={42} y={top + 13} width={36} fill={PALE} />
      </G>
    ))}
    <Rect x={16} y={182} width={84} height={24} rx={12} fill={color} />
  </G>
);

/**
 * The middle phone comes last so that it overlaps its neighbours: at scale 1.1 it is 127.6 wide
 * and spans 96 to 223.6, while the left one ends at about 112.5 and the right one starts at 207.
 */
export const BrandedApps = () => (
  <Picture>
    <Circle cx={160} cy={150} r={136} fill={PALE} />
    <AppOnPhone x={22} y={66} color={GREEN} scale={0.78} />
    <AppOnPhone x={207} y={66} color={TQ_DARK_COLOR} scale={0.78} />
    <AppOnPhone x={96} y={30} color={TQ_SIGNATURE_ORANGE_COLOR} scale={1.1} />
  </Picture>
);

/** Reads like a code without being one. */
const modules = ['1110111', '1010001', '1110101', '0001110', '1011011', '0110010', '1101101'];

/**
 * Joins all dark modules into a single path, one closed square each, and skips the zeros. The side
 * comes from the number of rows and serves for both directions, so the pattern must stay square.
 * With size 84 a side is 12: the first row, 1110111, starts squares at `x` plus 0, 12, 24, 48, 60
 * and 72.
 */
const Code = ({ x, y, size }: { x: number; y: number; size: number }) => {
  const side = size / modules.length;
  const dark = modules.flatMap((row, down) =>
    row
      .split('')
      .flatMap((module, across) =>
        module === '1' ? [`M${x + across * side} ${y + down * side}h${side}v${side}h-${side}z`] : [],
      ),
  );
  return <Path d={dark.join('')} fill={TQ_DARK_COLOR} />;
};

/**
 * The phone is drawn over the computer and shows the same pattern at half size, as if scanning it.
 * Its code covers 28 to 70 across and 66 to 108 down, so the orange corners, from 18 to 80 and 56
 * to 118, leave 10 units on every side; move both together.
 */
export const CodeOnComputer = () => (
  <Picture>
    <Rect x={24} y={36} width={230} height={160} rx={12} fill={PALE} />
    <Rect x={34} y={46} width={210} height={140} rx={5} fill="#ffffff" />
    <Path d="M4 196H274L262 214A8 8 0 0 1 255 218H23A8 8 0 0 1 16 214Z" fill="#b9bfd6" />
    <Line x={50} y={64} width={70} fill={TQ_SIGNATURE_ORANGE_COLOR} />
    <Line x={50} y={82} width={54} />
    <Line x={50} y={98} width={62} />
    <Code x={136} y={66} size={84} />
    <G transform="translate(196 96)">
      <Rect width={98} height={182} rx={16} fill={SAND} />
      <Rect x={6} y={6} width={86} height={170} rx={11} fill="#ffffff" />
      <Code x={28} y={66} size={42} />
      <Path
        d="M18 72V56H34M64 56H80V72M80 102V118H64M34 118H18V102"
        fill="none"
        stroke={TQ_SIGNATURE_ORANGE_COLOR}
        strokeWidth={4}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </G>
  </Picture>
);
