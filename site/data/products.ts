/** Name, tagline, id and type in the phones' stores, and the courses that the product opens. */
const rows: [string, string, string, string, number[]][] = [
  ['Friend of the garden', 'One month of all courses', 'orvane.friend.month', 'auto_renewable', []],
  ['Patron of the garden', 'A whole year, and a packet of beans', 'orvane.patron.year', 'auto_renewable', []],
  ['Bees for the very curious', 'This course, for good', 'orvane.course.bees', 'non_consumable', [3004]],
];

/**
 * Ids are places in rows, counted from 1. The menu's Membership entry names 1 and 2, so new
 * products belong at the end.
 */
export const seedProducts = () =>
  rows.map(([name, tagline, storeId, type, courses], at) => {
    // Shared by both stores; android uses it as it is, while ios replaces the status.
    const inStore = { status: 'active', store_product_id: storeId, store_product_type: type };
    // An empty list of courses stands for all of them, which also decides the benefits shown.
    return {
      id: at + 1,
      product_id: at + 1,
      name,
      tagline,
      description: `<p>${tagline}.</p>`,
      benefits: courses.length
        ? ['Every lesson, at your own pace', 'Yours to keep']
        : ['All courses', 'New ones every season'],
      ios: { ...inStore, status: 'approved' },
      android: inStore,
      is_recurring: type === 'auto_renewable',
      courses,
    };
  });

export type Product = ReturnType<typeof seedProducts>[number];
