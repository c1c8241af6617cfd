/** The records behind Verdino's card blocks and the site's own two block types. */
import { address } from './address.ts';
import { picture } from './blocks.ts';
import { locked } from './verdinoBlocks.ts';

/** Title | subtitle | categories | picture | two short facts. */
const rows = (table: string) =>
  table
    .trim()
    .split('\n')
    .map((line, at) => {
      // Cells missing at the end of a line become empty strings, as `second` does for the
      // subjects. An empty cell in the middle, written as two bars, is an empty string already. A
      // text cannot contain a bar itself.
      const [title = '', subtitle = '', categories = '', scene = '', first = '', second = ''] = line.split('|');
      // The links go round four journal entries: the first and the fifth row both lead to
      // journal-1.
      return {
        title,
        subtitle,
        categories,
        first,
        second,
        image: picture(scene, 500),
        link: `${address}/journal/journal-${(at % 4) + 1}/`,
      };
    });

/**
 * `rows` sets neither of the two extra fields. `withLock` adds the first to the second item, and
 * `seedVerdinoLists` adds the other to the films.
 */
export type VerdinoItem = ReturnType<typeof rows>[number] & {
  tq_access?: ReturnType<typeof locked>;
  deep_link?: string;
};

/**
 * The facts are date and place. `trim` in `rows` removes the line break after the backtick, which
 * would otherwise make an empty first item. The order counts: "Seed swap" is the locked one
 * because it comes second.
 */
const events = rows(`
Open garden day|This Saturday|Events, Families|hills-3|14 June|Main gate
Seed swap|Bring an envelope|Events|pots-2|21 June|The shed
Tomato tasting|Forty kinds|Tastings, Events|tomato-4|2 August|Plot 12
Moth night|After dark|Families|night-5|9 August|The pond
Jams & pickles|Workshop|Workshops|jar-6|6 September|Kitchen
Glass repairs before the first frost comes|Helpers wanted|Workshops|greenhouse-7|4 October|Greenhouse
Harvest supper|All welcome|Tastings|sunset-8|11 October|Long table`);

/**
 * Five cells a line, with no second fact.
 */
const subjects = rows(`
Tomatoes||Vegetables|tomato-1|24 guides
Flowers||Borders|flower-2|31 guides
Under glass||Vegetables|greenhouse-3|9 guides
Pots and tubs||Borders|pots-4|12 guides
Leaves||Vegetables|leaf-5|17 guides
Preserves||Kitchen|jar-6|8 guides`);

/**
 * The facts are a name and a length.
 */
const films = rows(`
Pricking out seedlings||Sowing|pots-1|Rosa|4:20
A bed without digging||Soil|field-2|Jonas|12:05
Pinching out tomatoes||Sowing|tomato-3|Mara|3:10
The garden at night||Wildlife|night-4|Paul|8:45`);

/**
 * The facts are minutes and servings as bare numbers, because the recipe block puts the words
 * around them: "Ready in", 90, "min".
 */
const recipes = rows(`
Slow roast tomatoes||Suppers, Summer|tomato-11|90|4
Green bean chutney||Preserves|jar-12|60|12
Elderflower cordial||Drinks, Summer|flower-13|30|20
Chard and potato pie with a very thin crust||Suppers|leaf-14|75|6
Windowsill pesto||Summer|pots-15|10|4
Barley and leek broth||Suppers|field-16|50|6
Damson cheese||Preserves|sunset-17|120|16`);

/**
 * The facts are the pack and the price. The price has no currency, as the shop block puts the sign
 * before it.
 */
const goods = rows(`
Tomato seeds||Seeds|tomato-21|25 seeds|2.40
Garden honey||Pantry|jar-22|340 g|6.50
Clay pots||Tools|pots-23|Set of three|9.00
Meadow mix||Seeds|flower-24|For 5 m²|3.80
Salad leaves||Seeds|leaf-25|400 seeds|1.90`);

/** The second item is for paying members; `button` says where its dialog leads. */
const withLock = (items: VerdinoItem[], button?: object) =>
  items.map((item, at): VerdinoItem => (at === 1 ? { ...item, tq_access: locked(button) } : item));

/** By the post type in their REST address. */
export const seedVerdinoLists = () => ({
  verdino_featured_cards: withLock(events),
  verdino_post_cards: withLock(events),
  verdino_graphic_cards: withLock(subjects),
  verdino_video_cards: withLock(films.map((film, at) => ({ ...film, deep_link: `https://youtu.be/gardenFilm${at}` }))),
  recipes: withLock(recipes, { button_action: 'app_page', app_page_id: 952 }),
  shop: withLock(goods, { button_action: 'iap_product', iap_product_id: 1 }),
});
