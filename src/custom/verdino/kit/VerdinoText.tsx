import { StyleSheet, Text, type TextProps } from 'react-native';
import { encodeEnt, textRTLStyleFix, useFontFaces, type FontFaces } from '@/kit';
import { findFont } from './fonts';

export interface VerdinoTextProps extends TextProps {
  /** In place of children. */
  text?: string | number;
  /** Like `color`, it is laid over the style unless it is empty. */
  fontFamily?: string;
  color?: string;
}

/** Drawn anew once the face has loaded, which a phone doesn't do by itself. */
function TextInFace({ faces, style, ...props }: TextProps & { faces: FontFaces }) {
  const isReady = useFontFaces(faces);
  return <Text key={String(isReady)} {...props} style={[style, !isReady && styles.waiting]} />;
}

/** Every text of the library. */
export function VerdinoText({ text, children = text, style, fontFamily, color, ...props }: VerdinoTextProps) {
  const own = StyleSheet.flatten(style) ?? {};
  const words = typeof children === 'string' ? encodeEnt(children) : children;
  const { font, faces } = findFont({ ...own, fontFamily: fontFamily || own.fontFamily });
  const look = { ...textRTLStyleFix(), ...own, ...font, color: color || own.color || '#000' };
  return faces ? (
    <TextInFace key={font.fontFamily} {...props} faces={faces} style={look}>
      {words}
    </TextInFace>
  ) : (
    <Text {...props} style={look}>
      {words}
    </Text>
  );
}

export const ReadMoreText = (props: VerdinoTextProps) => <VerdinoText numberOfLines={2} {...props} />;

const styles = StyleSheet.create({
  waiting: { fontFamily: undefined, opacity: 0 },
});
