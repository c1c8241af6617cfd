import { useEffect, useEffectEvent, useState, type ComponentProps } from 'react';
import { fetchText, parse, SvgAst, type JsxAST, type SvgUri, type XmlAST } from 'react-native-svg';

type Attributes = XmlAST['props'];

/** What an `svg` element may say of itself. */
const OF_SVG =
  /^(?:viewBox|preserveAspectRatio|width|height|x|y|color|opacity|transform|(?:fill|stroke|font|text|clip|letter|word)\w*)$/;
const ofSvg = <Values extends object>(values: Values) =>
  Object.fromEntries(Object.entries(values).filter(([name]) => OF_SVG.test(name))) as Values;

/** Here the library would take a text from the file for a function, or for a word that React knows. */
const TRAP = /^(?:pointerEvents|ref|key|children|on[A-Z]\w*)$/;

/**
 * The library hands the attributes of an `svg` element on to the phone's own view. Android ends the app where that
 * expects a yes or no and gets a text, and anybody may put a drawing into a post.
 */
function withoutTraps(element: XmlAST): XmlAST {
  const { props, tag, children } = element;
  const style = props['style'];
  const safe: Attributes =
    tag === 'svg'
      ? { ...ofSvg(props), ...(typeof style === 'object' && { style: ofSvg(style) }) }
      : Object.fromEntries(Object.entries(props).filter(([name]) => !TRAP.test(name)));
  element.props = safe;
  for (const child of children) if (typeof child === 'object') withoutTraps(child);
  return element;
}

interface Props extends Omit<ComponentProps<typeof SvgUri>, 'uri' | 'override' | 'fallback'> {
  uri: string;
}

/** A drawing from the site or elsewhere. */
export const RemoteSvg = ({ uri, onLoad, onError, ...look }: Props) => {
  const [drawing, setDrawing] = useState<{ uri: string; ast: JsxAST | null }>();
  const tellLoaded = useEffectEvent(() => onLoad?.());
  const tellFailed = useEffectEvent((error: Error) => onError?.(error));
  useEffect(() => {
    let isCurrent = true;
    const load = async () => {
      const xml = await fetchText(uri);
      const ast = xml ? parse(xml, withoutTraps) : null;
      if (!isCurrent) return;
      setDrawing({ uri, ast });
      tellLoaded();
    };
    load().catch((error: Error) => isCurrent && tellFailed(error));
    return () => {
      isCurrent = false;
    };
  }, [uri]);
  return drawing?.uri === uri ? <SvgAst ast={drawing.ast} override={look} /> : null;
};
