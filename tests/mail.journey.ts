/*
 * Follows purchases from e-mails into the budget, once by reading a Gmail account and once through
 * an inbox for forwarded messages. Google's sign-in, the Gmail pages, the AI and the inbox are all
 * played by `answer`, either with fixed data or with a function that looks at the request. The
 * first journey depends on its order: the AI has no reply at first, gets one later, and at the end
 * Gmail refuses access. Its budget is checked last, when everything has been added.
 */
import { type Asked, expect, journey, LOOKS, seen, tapIn } from './harness';

const GMAIL = 'https://gmail.googleapis.com/gmail/v1/users/me';

/**
 * Has the shape of a message in Gmail's API: headers as a list of names and values, and the body
 * in base64url. All are dated 11 May, like the expense that is already in the budget.
 */
const mail = (id: string, from: string, subject: string, text: string) => ({
  id,
  payload: {
    mimeType: 'text/plain',
    headers: Object.entries({ From: from, Subject: subject, Date: 'Mon, 11 May 2026 10:00:00 +0200' }).map(
      ([name, value]) => ({ name, value }),
    ),
    body: { data: Buffer.from(text).toString('base64url') },
  },
});
/**
 * The newsletters take places 0 to 20 and the two purchases 21 and 22, so cutting at 21 puts
 * exactly the purchases on the second page.
 */
const EMAILS = [
  ...Array.from({ length: 21 }, (_, at) =>
    mail(`n${at}`, 'news@shein.example', 'Tu pedido soñado', 'Rebajas'),
  ),
  mail('p1', 'service@paypal.example', 'Recibo de Deportes Cuesta', 'Has pagado 39,95 € a Deportes Cuesta'),
  mail('p2', 'pedidos@luna.example', 'Tu pedido', 'Librería Luna: 12 €'),
];

/** Answers as the AI that finds purchases in e-mails. */
const readEmails = ({ body }: Asked) => {
  // The e-mails are JSON inside the prompt's text, so their quotes are escaped once the body is
  // made into JSON. The pattern therefore looks for a backslash before each quote.
  const ids = [...JSON.stringify(body).matchAll(/\\"id\\":\\"(\w+)\\"/g)].map(([, id]) => id!);
  const movements = [
    { messageId: 'p1', type: 'purchase', merchant: 'Deportes Cuesta', amount: 39.95, provider: 'PayPal' },
    { messageId: 'p2', type: 'purchase', merchant: 'Librería Luna', amount: 12 },
  ].filter(({ messageId }) => ids.includes(messageId));
  // `read` names every e-mail that was sent, also those without a purchase, while `movements` only
  // has purchases from e-mails in this request.
  return { text: JSON.stringify({ movements, read: ids }) };
};

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);

  journey(
    `purchases are found in e-mails and added to the budget (${look.language})`,
    async ({ open, answer, asked, picture }) => {
      answer('https://accounts.google.com/o/oauth2/v2/auth', ({ url }: Asked) => {
        const told = new URL(url).searchParams;
        // `state` goes back exactly as it came, because in OAuth it ties the reply to the request
        // that was made.
        const back = new URLSearchParams({
          state: told.get('state')!,
          access_token: 'a',
          expires_in: '3600',
        });
        // Plays the sign-in page by returning to the app at once. The values are placed after the
        // #, where the page can read them but no server receives them.
        return `<!doctype html><script>location.replace('${told.get('redirect_uri')}#${back}')</script>`;
      });
      answer(`${GMAIL}/profile`, { emailAddress: 'lucia@correo.es' });
      // The e-mail with the purchase is older than all newsletters, so it is on the second page.
      answer(`${GMAIL}/messages?`, ({ url }: Asked) =>
        url.includes('pageToken')
          ? { messages: EMAILS.slice(21) }
          : { messages: EMAILS.slice(0, 21), nextPageToken: 'older' },
      );
      // The question mark ends the id; without it, the address for n1 would also be the beginning
      // of the one for n10.
      for (const email of EMAILS) answer(`${GMAIL}/messages/${email.id}?`, email);
      const page = await open({
        ...look,
        route: '/EmailSync',
        state: {
          budget: {
            income: 1103,
            currency: '€',
            setup: true,
            categories: [{ key: 'ropa', limit: 100 }],
            // The bank statement already contains this purchase.
            expenses: [{ id: 'l', amount: 12, category: 'ropa', note: 'Libreria Luna', date: '2026-05-11' }],
          },
        } as never,
      });
      const tap = tapIn(page);
      await expect(page.getByText(say('Lo que compras ya está', 'What you buy is in'))).toBeVisible();
      await picture(page, `mail-start-${look.language}`);
      // The AI has no reply yet, so connecting works but reading fails. "Read again" must then
      // recover without another sign-in.
      await tap(say('Conectar una cuenta', 'Connect an account'));
      await expect(
        page.getByText(say('No se pudo leer tu correo', 'Your email couldn’t be read')),
      ).toBeVisible();
      answer('/gemini', readEmails);
      await tap(say('Leer otra vez', 'Read again'));
      await expect(seen(page, 'Deportes Cuesta')).toBeVisible();
      // The 12 € expense of that day is noted as "Libreria Luna", without the accent, and must
      // still be recognised. It is listed but not ticked, so "Add 1" adds only Deportes Cuesta.
      await expect(page.getByRole('checkbox', { name: /Luna/ })).not.toBeChecked();
      await picture(page, `mail-${look.language}`);
      await tap(say('Añadir 1', 'Add 1'));
      await expect(page.getByText(say('No hay compras nuevas', 'No new purchases'))).toBeVisible();
      await picture(page, `mail-none-${look.language}`);

      // Counts the requests whose body mentions `messageId`. The `?.` is for requests without a
      // body, for which `JSON.stringify` gives undefined.
      const timesRead = () => asked.filter(({ body }) => JSON.stringify(body)?.includes('messageId')).length;
      const before = timesRead();
      await page.reload();
      await expect(page.getByText(say('No hay compras nuevas', 'No new purchases'))).toBeVisible();
      // The same count after the reload means that e-mails already read weren't sent again.
      expect(timesRead()).toBe(before);
      // The user has withdrawn the permission in their Google account.
      answer(`${GMAIL}/messages?`, { error: { code: 401 } }, 401);
      await tap(say('Leer otra vez', 'Read again'));
      await expect(page.getByRole('button', { name: say('Volver a entrar', 'Sign in again') })).toBeVisible();
      await page.goto('/Budget');
      // 1103 − 12 − 39.95 = 1051.05, shown without decimals. Counting Luna twice would give 1039.
      await expect(seen(page, say('1051', '€1,051'), { exact: true })).toBeVisible();
    },
  );
}

journey('undoing a forwarded movement brings it back to the list', async ({ open, answer }) => {
  // The shop is in capitals here, but the list must show it as "Lidl Madrid", since the pattern at
  // the end respects capitals.
  const alert = {
    subject: 'Compra con tu tarjeta',
    lines: ['Cargo de 45,60 € en LIDL MADRID'],
    receivedAt: '2026-05-12T07:00:00Z',
  };
  answer('/inbox?config', { enabled: true, base: 'gastos@correo.es' });
  answer('/inbox?token', { items: [alert] });
  const page = await open({ route: '/Budget?openInbox=true', years: 1 });
  const tap = tapIn(page);
  await tap('Revisar buzón');
  await tap('Añadir 1');
  await tap('Deshacer');
  // The inbox still returns the alert after the undo, so whether it is listed depends on what the
  // app remembers of it.
  await page.goto('/Budget?openInbox=true');
  await expect(page.getByRole('checkbox', { name: /Lidl Madrid/ })).toBeVisible();
});
