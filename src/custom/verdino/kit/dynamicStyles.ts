/*
 * Holds the text and row styles that the kit's views share, and a light shadow.
 */
import { StyleSheet, type TextStyle } from 'react-native';
import { select } from '@/kit';

type Weight = TextStyle['fontWeight'];

/**
 * `findFont` maps the weight to a bundled face: 500 gives the medium one and `bold` the bold one,
 * so a title can differ between the platforms, while 600 and `bold` give the same face.
 */
const fira = (ios: Weight, android: Weight) => ({ fontFamily: 'Fira Sans', fontWeight: select({ ios, android }) });

export const dynamicStyles = StyleSheet.create({
  section: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  sectionTitle: { ...fira('600', 'bold'), fontSize: 20 },
  sectionBtn: { paddingHorizontal: 10, paddingVertical: 5 },
  sectionBtnText: { ...fira('400', 'normal'), color: '#FF8966', lineHeight: 21 },
  post_title: { ...fira('500', 'bold'), fontSize: 17, color: 'black' },
  post_sub_text_1: { ...fira('500', 'bold'), fontSize: 13, lineHeight: 14, color: 'black' },
  sub_text_2: { ...fira('300', 'normal'), fontSize: 10, lineHeight: 12, color: 'black' },
});

export const lightShadow = { boxShadow: '0 2px 10px rgba(0, 0, 0, 0.1)' };
