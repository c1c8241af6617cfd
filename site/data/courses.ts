/*
 * Turns one block of plain text into course objects with nested lessons and topics, and pairs them
 * with starting progress. The text supplies the words and the order, ids are counted from that
 * order, and courseOptions and stepOptions then add or replace fields for chosen courses and
 * steps. The progress refers to the same counted ids, so the position of a line in the text is
 * part of the data: a course or step inserted in the middle renumbers those after it, and the
 * progress and the course options then point at different content.
 */
import { courseOptions, stepOptions } from './courseOptions.ts';
import type { Course, Lesson } from './courseTypes.ts';
import { ago } from './time.ts';

/** A course as: title | category | author's id | about; then lessons, and below them topics after a dash. */
const courseList = `
Your first vegetable bed|Beginnings|6|From a patch of grass to the first radish, in six calm weeks. No digging, no fear.
Where the sun goes|Watch your garden for one day. Write down where the light falls at nine, at noon and at five. Everything else follows from these three lines.
Making the bed|Cardboard on the grass, a hand of compost, a hand of leaves. That is all. The worms do the rest, and they have been waiting for you.
- Which compost?|Dark, crumbly, and it should smell like a forest. If it smells of anything else, give it more time.
- How deep?|Fifteen centimetres for salad, thirty for carrots. Deeper is never wrong, only slower.
The first sowing|Radish, lettuce and peas. They want to grow, and they forgive.
- Rows or freedom?|Rows help you to tell friends from weeds in the first year. After that, do as you please.
Water|Rarely and thoroughly. Put a finger into the soil. If the tip comes out dry, it is time.
Harvest, and what comes after|Pick early, pick often, and sow again where there is a gap.

Compost without secrets|Soil|43|What goes in, what stays out, and why yours is cold. With a soil scientist who enjoys the smell.
Green and brown|Half from the kitchen, half from the trees. This one rule solves most problems.
Air and water|A heap should feel like a wrung-out sponge. Turn it when you are in a bad mood.
- The cold heap|Too small, too dry or too patient. A cubic metre and a bucket of nettles will wake it up.
When is it ready?|When you can no longer say what it was.

Saving your own seeds|Seeds|31|Beans this year, tomatoes next year, and a freezer full of envelopes before you know it.
Choose the best plant|Not the first fruit, not the biggest: the plant that you would like to meet again.
Drying and storing|Paper, never plastic. Cool, dark, and a date on everything.
- Tomatoes ferment first|Three days in a glass of water, then rinse. The smell is part of the ceremony.

Bees for the very curious|Animals|13|Before you buy a hive: one year with the bees, seen from the garden chair.
A year in the hive|Quiet, rush, harvest, quiet. The bees know the calendar better than we do.
What they need from you|Flowers in autumn, water on hot days, and to be left alone most of the time.

Balkon, aber richtig|Beginnings|7|Töpfe, Gewicht, Wind und die Frage, wohin mit den Nachbarn. Ein Kurs auf Deutsch.
Was trägt mein Balkon?|Nasse Erde wiegt doppelt so viel, wie man denkt. Große Kästen gehören an die Wand.
Die ersten fünf Pflanzen|Minze, Schnittlauch, Mangold, eine Tomate und etwas, das blüht.

Pruning without fear|Trees|25|Walk around the tree once. Then walk around it again. Now we can talk about the saw.
Before the first cut|Dead, damaged, crossing. In this order, and then stop and look.
Summer or winter?|Winter wakes a tree up, summer calms it down.
- Water shoots|Tear them in June, and you will not have to cut them in January.

Sowing under glass|Seeds|31|Watch, wait, hand in. The whole way from the packet to the pricked-out seedling.
Watch me sow|See it once from start to end, and then fill your own tray.
- Fill the tray|Loosely to the brim, then tap it twice on the table.
- Cover the seed|Twice as deep as the seed is thick. Lettuce stays in the light.
Pricking out|Hold a seedling by a leaf, never by its stem. It has spare leaves.
Take your time|Sit down beside the tray and look. Which ones lean towards the window?
- Count the true leaves|The first two do not count. They came in the packet.
Show us your tray|Hand in a photo or a page of your notebook.
- Your sowing plan|What goes where, and when?

Tools for a lifetime|Beginnings|25|Five tools, and how to keep them until somebody inherits them.
Fork, spade and hoe|Buy them once. Try the handle before you look at the price.
- Keeping an edge|A file, a drop of oil, and a minute every Sunday.
- Hanging them up|Clean, dry, and where you will see them.
Knife and saw|The small ones get lost. Paint their handles red.

A pond in one weekend|Animals|13|Dig on Saturday, fill on Sunday, and the first dragonfly comes by Friday.
Plan the pond|Half sun, no tree above it, and one shallow side for whoever falls in.
- Liner or clay?|Liner, unless your spade sticks in the ground all by itself.
- Plants for the edge|Marsh marigold, water mint, and nothing that runs.
Fill and wait|Rain water if you have it. Then do nothing for a month.
Who moves in|Skaters first, then beetles, and in spring the frogs.

Welcome to the allotments|Beginnings|2|Where the key is, who has the wheelbarrow, and when we drink tea. Open to everybody.
The gate and the shed|The last one out locks both.
- The wheelbarrow|It lives behind the shed, upside down.
Saturdays|We work until twelve, and then there is tea.

Herbs on the windowsill|Kitchen|17|Basil that outlives the week.
Light and water|South window, water from below.
Cut above a pair of leaves|Then two shoots come where there was one.

Grafting master class|Trees|25|By invitation, every February.
Whip and tongue|Two long cuts, two short ones, and a plaster for your thumb.

A day with the mushroom hunter|Kitchen|17|Twelve places, twelve baskets.
What we leave standing|Everything that we cannot name twice.

Hot beds and hot heaps|Soil|43|For those whose compost already works.
Manure, straw and patience|Stack it in January and sow on it in February.

Keeping the plot book|Beginnings|2|For the members of the committee.
Who has which plot|Write in pencil. People move.

Jam, chutney & the glut|Kitchen|17|What to do in August, when everything is ripe on the same day.
Sugar and acid|One keeps it, the other makes it worth keeping.

Worms, and why they matter more than anything else that you will ever meet under your spade|Soil|43|A short course with a long name.
Meet the workers|Three kinds, on three floors.

Winter salads|Seeds|31|Sown in August, picked in the snow.
Lamb's lettuce first|It does not mind the frost, only your boots.
What you know by now|Every kind of question, and as much time as you like.
- One at a time|Here you learn at once whether you were right.
- Against the clock|Frost does not wait either.
Paperwork|The committee likes to know who sows what.
- The signature|Your name goes at the end.
The whole row|Leave nothing out.
- In any order|Salad does not grow in alphabetical order.`;

/**
 * Parses the list anew on each call and hands out fresh course and lesson objects. The counter
 * starts again inside the call, so repeated calls give the same ids as long as the text is
 * unchanged.
 */
export function seedCourses(): Course[] {
  // One counter runs through lessons and topics alike and across course borders, and is raised
  // before use, so the first step is 4001. The first course has eight steps, 4001 to 4008, which
  // makes 4009 the first lesson of the second course, the one that user 2 has finished in the
  // progress below.
  let lastStep = 4000;
  // The trim removes the line break after the opening backtick; without it the first block would
  // start with an empty line, which would be taken for the course's head. Exactly one blank line
  // separates two courses, so a blank line inside a course would split it in two.
  return courseList
    .trim()
    .split('\n\n')
    .map((block, at) => {
      // The casts only satisfy the compiler and check nothing. A head needs four fields and a step
      // two, and a "|" inside a text would end it early, because surplus fields are dropped.
      const [head, ...rest] = block.split('\n') as [string, ...string[]];
      const [title, category, author, about] = head.split('|') as [string, string, string, string];
      const lessons: Lesson[] = [];
      for (const line of rest) {
        // Only a dash and space at the very start are removed, so the title is clean when it
        // serves as the key below, and later dashes stay.
        const [name, text] = line.replace(/^- /, '').split('|') as [string, string];
        // Options are found by the exact title, so renaming a step in the text loses them, and two
        // steps with one title would share them. The function gets the bare text without the
        // paragraph tags. Its result is spread last and therefore wins over the id, title and text
        // set here.
        const step = { id: ++lastStep, title: name, text: `<p>${text}</p>`, ...stepOptions[name]?.(text) };
        // Tests the untouched line, since the name has already lost its dash. A topic joins the
        // latest lesson, so "Which compost?" lands under "Making the bed". A course must therefore
        // begin with a lesson: with a topic first there is no last lesson, and the push throws.
        if (line.startsWith('- ')) lessons.at(-1)!.topics.push(step);
        else lessons.push({ ...step, topics: [] });
      }
      // The id comes from the position, 3001 for the first course and 3011 for the eleventh, and
      // it is also the key into courseOptions. Add new courses at the end to keep existing ids and
      // options together.
      const id = 3001 + at;
      // Spaces the courses 15 days apart, oldest first: the first is 300 days old and the
      // eighteenth 300 - 17 * 15 = 45. The figure reaches zero at a twenty-first course and turns
      // negative after that.
      const created = ago({ days: 300 - at * 15 });
      // The options come last so that they can replace any default, such as "free" as the way in.
      // A course without an entry there keeps the defaults, as spreading undefined adds nothing.
      return {
        id,
        title,
        about,
        category,
        author: Number(author),
        created,
        entry: 'free',
        lessons,
        ...courseOptions[id]?.(about),
      };
    });
}

/** Who takes part in which course, and which of its steps they have finished. */
export const seedProgress = (): Record<number, Record<number, number[]>> => ({
  1: { 3001: [4001, 4002, 4003, 4004], 3003: [], 3007: [], 3008: [], 3009: [], 3011: [4043, 4044] },
  2: { 3002: [4009] },
  3: { 3002: [], 3003: [] },
  4: { 3002: [], 3003: [] },
});
