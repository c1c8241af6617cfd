/*
 * The cast lets through CSS that TextStyle doesn't know; fieldSizing fits the field to its text.
 */
import type { TextStyle } from 'react-native';

export const growingInput = { fieldSizing: 'content', outlineStyle: 'none' } as object as TextStyle;
