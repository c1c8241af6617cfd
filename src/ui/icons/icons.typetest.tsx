// Checked by tsc and never run: each line under `@ts-expect-error` is a mistake that must not compile.
import { findGlyph, Icon, type IconRecord } from '.';

declare const fromSite: string;

export const right = [<Icon key="known" fontIconName="bell" />, <Icon key="site" fontIconName={findGlyph(fromSite)} />];

// @ts-expect-error: no such glyph
export const misspelt = <Icon fontIconName="bel" />;
// @ts-expect-error: no such glyph
export const inRecord: IconRecord = { fontIconName: 'bel', weight: 400 };
// @ts-expect-error: a name from the site goes through findGlyph
export const unchecked = <Icon fontIconName={fromSite} />;
