import { StyleSheet } from 'react-native';

// In browsers a style sheet also tells the classes of a style.
const classesOf = StyleSheet as unknown as (styles: object) => [classes: string];
const [placed] = classesOf(StyleSheet.create({ placed: { position: 'absolute' } }).placed);

const style = document.createElement('style');
// Navigators take covered screens out of the page, where a list loses its rows' sizes and with them its place. What is
// placed absolutely takes no room either way, so it can be hidden instead.
style.textContent = `#root .${placed}[style='display: none;'] { display: flex !important; visibility: hidden; }`;
document.head.append(style);
