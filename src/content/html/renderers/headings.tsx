/*
 * Draws headings in their usual look, and wraps one that has an id in a NamedPlace, so that "#id"
 * links can scroll to it.
 */
import { NamedPlace } from '../places';
import type { ElementRenderer, Renderers } from '../types';

const heading: ElementRenderer = (element) => {
  const { id } = element.tnode.attributes;
  const usual = <element.InternalRenderer {...element} />;
  return id ? <NamedPlace name={id}>{usual}</NamedPlace> : usual;
};

/** Tables of contents lead to them. */
export const headingRenderers: Renderers = {
  h1: heading,
  h2: heading,
  h3: heading,
  h4: heading,
  h5: heading,
  h6: heading,
};
