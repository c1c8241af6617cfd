/*
 * Adds two app pages to a site's data and puts them on its tab bar. The data is changed in place,
 * so a second call would add both pages again.
 */
import { address } from './address.ts';
import { appPage, type AppPage } from './appPages.ts';
import { heading, paragraph } from './blocks.ts';
import { appPageItem, onTabBar, type Menu } from './menu.ts';

/**
 * Callers write the query with plain ampersands; inside an attribute they have to be escaped.
 */
const reference = (text: string, query: string) =>
  paragraph(`<a href="${address}/bible/?${query.replaceAll('&', '&amp;')}">${text}</a>`);

/** The first two tabs are app pages, so the customer's code shows the Bible in the second. */
export function withBibleTabs<Site extends { menu: Menu; appPages: AppPage[] }>(db: Site): Site {
  db.appPages.push(
    appPage(981, 'Readings', [
      heading('For this week'),
      reference('John 3:16-18', 'chapter=3&book=John&id=JHN&verse=16-18&version=KJV&seconds=5'),
      reference('1 John 2:7', 'chapter=2&book=1%20John&id=1JN&verse=7&version=ESV'),
      reference('Psalm 119:105', 'chapter=119&book=Psalms&id=PSA&verse=105&version=ESV'),
    ]),
    appPage(982, 'Bible', []),
  );
  const tabs = [appPageItem(181, 981, 'Readings', 'home'), appPageItem(182, 982, 'Bible', 'book')];
  // Takes out the first two tabs and keeps the rest in order.
  db.menu.tabbar.splice(0, 2, ...tabs.map(onTabBar));
  return db;
}
