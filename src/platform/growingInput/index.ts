import type { TextStyle } from 'react-native';

/** For a multi-line field that is as high as its text. On the phones every one is. */
export const growingInput: TextStyle = {};
