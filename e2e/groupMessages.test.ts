import { searchIn } from './find.ts';
import { send, whenReady } from './messages.ts';
import { logIn, onBothPhones } from './phone.ts';
import { button } from './posting.ts';

const groupMessages: [kind: string, choose: string[], told: string][] = [
  ['Send a Group Message', [], 'sent to all members of this group.'],
  ['Create a New Thread', ['Kenji', 'Lena'], 'sent to 2 members of this group.'],
  ['Send Individual Messages', ['Select all'], 'sent privately to 9 members of this group.'],
];

for (const [kind, choose, told] of groupMessages) {
  onBothPhones(`"${kind}" reaches the members of a group`, async ({ page, site }) => {
    await logIn({ page, site });
    await page.getByRole('tab', { name: /More/ }).click();
    await page.getByText('Groups', { exact: true }).last().click();
    await searchIn({ page }, 'Groups', 'Balcony Growers');
    await page.getByText('Balcony Growers', { exact: true }).last().click();
    await page.getByText('Send Messages').last().click();
    await page.getByText(kind).click();
    for (const name of choose) await page.getByRole('checkbox', { name }).click();
    if (choose.length > 0) await button(page, 'Next').click();
    await whenReady(page);
    await send(page, 'Seed swap on Sunday');
    await page.getByText(`Your message was ${told}`).waitFor();
  });
}
