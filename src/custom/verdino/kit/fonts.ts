import firaRegular from '@expo-google-fonts/fira-sans/400Regular/FiraSans_400Regular.ttf';
import firaMedium from '@expo-google-fonts/fira-sans/500Medium/FiraSans_500Medium.ttf';
import firaBold from '@expo-google-fonts/fira-sans/700Bold/FiraSans_700Bold.ttf';
import interLight from '@expo-google-fonts/inter/300Light/Inter_300Light.ttf';
import interMedium from '@expo-google-fonts/inter/500Medium/Inter_500Medium.ttf';
import interSemiBold from '@expo-google-fonts/inter/600SemiBold/Inter_600SemiBold.ttf';
import interBlack from '@expo-google-fonts/inter/900Black/Inter_900Black.ttf';
import urbanistRegular from '@expo-google-fonts/urbanist/400Regular/Urbanist_400Regular.ttf';
import urbanistBold from '@expo-google-fonts/urbanist/700Bold/Urbanist_700Bold.ttf';
import type { TextStyle } from 'react-native';
import { FontManager, useFontFaces, type FontFaces } from '@/kit';

const files = {
  'FiraSans-Regular': firaRegular,
  'FiraSans-Medium': firaMedium,
  'FiraSans-Bold': firaBold,
  Inter_300Light: interLight,
  Inter_500Medium: interMedium,
  Inter_600SemiBold: interSemiBold,
  Inter_900Black: interBlack,
  'Urbanist-Regular': urbanistRegular,
  'Urbanist-Bold': urbanistBold,
};

/** Each face on its own, so that a page loads only those that it shows. */
const bundled = new Map<string, FontFaces>(Object.entries(files).map(([name, file]) => [name, { [name]: file }]));

const firaFace = (weight: number) =>
  weight >= 600 ? 'FiraSans-Bold' : weight >= 500 ? 'FiraSans-Medium' : 'FiraSans-Regular';

/** The style that draws a family in a weight, with the face that must be loaded first if the library brings it. */
export function findFont({ fontFamily, fontWeight }: TextStyle): { font: TextStyle; faces?: FontFaces } {
  if (!fontFamily) return { font: { fontFamily: undefined } };
  const weight = fontWeight === 'bold' ? 700 : Number(fontWeight) || 400;
  const name = fontFamily === 'Fira Sans' ? firaFace(weight) : fontFamily;
  const faces = bundled.get(name);
  // The face has its own weight: asked for another, Android would take the phone's font.
  if (faces) return { font: { fontFamily: name, fontWeight: 'normal' }, faces };
  return { font: FontManager.createFontStyles(fontFamily, { weight }) };
}

const noFaces: FontFaces = {};

/** For a text field, which keeps the phone's font until its face has loaded. */
export function useFieldFont(fontFamily?: string): TextStyle | undefined {
  const { font, faces = noFaces } = findFont({ fontFamily });
  return useFontFaces(faces) ? font : undefined;
}
