/*
 * Builds a table from React Native's style names to functions that set the same thing on a Yoga
 * node. Whoever lays out a view looks up each style by name and calls what is found with the node
 * and the value. The reading direction is fixed when the table is built.
 */
import Yoga, { Edge, Gutter } from 'yoga-layout';

type Setter = (node: any, value: any) => void;

const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** Sets each style by React Native's name for it. */
export function createSetters(isRtl: boolean) {
  const setters = new Map<string, Setter>([
    ['gap', (node, value) => node.setGap(Gutter.All, value)],
    ['rowGap', (node, value) => node.setGap(Gutter.Row, value)],
    ['columnGap', (node, value) => node.setGap(Gutter.Column, value)],
  ]);
  const lengths = 'width height minWidth minHeight maxWidth maxHeight flex flexGrow flexShrink flexBasis aspectRatio';
  // Numbers in strings become numbers, so '12' is set as 12, while '50%' and 'auto' reach Yoga as
  // they are.
  for (const name of lengths.split(' '))
    setters.set(name, (node, value) =>
      node[`set${capital(name)}`](Number.isNaN(Number(value)) ? value : Number(value)),
    );

  const words = {
    alignContent: 'align',
    alignItems: 'align',
    alignSelf: 'align',
    justifyContent: 'justify',
    flexDirection: 'flex_direction',
    flexWrap: 'wrap',
    display: 'display',
    overflow: 'overflow',
    position: 'position_type',
    boxSizing: 'box_sizing',
    direction: 'direction',
  };
  for (const [name, kind] of Object.entries(words)) {
    const set = `set${capital(name === 'position' ? 'positionType' : name)}`;
    setters.set(name, (node, value) => {
      // Spells the name of Yoga's constant: `alignItems: 'flex-start'` becomes ALIGN_FLEX_START,
      // and `flexWrap: 'nowrap'` becomes WRAP_NO_WRAP.
      const word = `${kind}_${value}`.replace('nowrap', 'no_wrap').replaceAll('-', '_').toUpperCase();
      node[set]((Yoga as unknown as Record<string, number>)[word]);
    });
  }

  // The app's left is the right in languages that are written from there.
  const [left, right] = isRtl ? [Edge.Start, Edge.End] : [Edge.Left, Edge.Right];
  // 'Left' yields `marginLeft`, `paddingLeft`, `borderLeftWidth`, `insetLeft` and `left`; the
  // empty name yields `margin`, `borderWidth` and the like. From right to left, `marginLeft` and
  // `marginStart` write the same edge, so the one set last wins.
  const edges: [names: string[], edge: Edge][] = [
    [[''], Edge.All],
    [['Horizontal', 'Inline'], Edge.Horizontal],
    [['Vertical', 'Block'], Edge.Vertical],
    [['Left'], left],
    [['Right'], right],
    [['Start', 'InlineStart'], Edge.Start],
    [['End', 'InlineEnd'], Edge.End],
    [['Top', 'BlockStart'], Edge.Top],
    [['Bottom', 'BlockEnd'], Edge.Bottom],
  ];
  for (const [name, edge] of edges.flatMap(([names, edge]) => names.map((name) => [name, edge] as const))) {
    setters.set(`margin${name}`, (node, value) => node.setMargin(edge, value));
    setters.set(`padding${name}`, (node, value) => node.setPadding(edge, value));
    setters.set(`border${name}Width`, (node, value) => node.setBorder(edge, value));
    for (const position of [`inset${name}`, name.toLowerCase()])
      setters.set(position, (node, value) => node.setPosition(edge, value));
  }
  return setters;
}
