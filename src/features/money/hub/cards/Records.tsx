import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { registroFlags, registroLogStats, registroSummary } from '#/rules/records/books';
import { normalizeRideBilling, type RegistroBook } from '#/rules/records/record';
import { pendingEntries, pendingTotal } from '#/rules/records/rides';
import { navigate } from '#/services/navigation';
import { useAppLater } from '#/state/app';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';

// Cards about records outside the budget: record books, and days that are paid by the day.

const MOST = 3;

function sumOf(book: RegistroBook, currency: string): string {
  if (book.type === 'log') return String(registroLogStats(book).avgAttendance || '–');
  const { balance } = registroSummary(book, { period: 'all' });
  return fmtMoney(balance, currency);
}

export function Registros() {
  const { registros, budget } = useAppLater();
  if (!registros.length) return null;
  return (
    <>
      <Heading
        right={t('registros.books', { count: registros.length })}
        onPress={() => navigate('Registros')}
      >
        {t('registros.title')}
      </Heading>
      <Panel>
        {registros.slice(0, MOST).map((book) => (
          <Thing
            key={book.id}
            icon={book.icon || 'book'}
            title={book.name || t('registros.untitled')}
            note={registroFlags(book)[0]?.text ?? t('registros.entries', { count: book.entries.length })}
            trailing={<Words as="h4">{sumOf(book, book.currency || budget.currency)}</Words>}
            onPress={() => navigate('RegistroDetail', { id: book.id })}
          />
        ))}
      </Panel>
    </>
  );
}

export function Rides() {
  const { rideBilling, budget } = useAppLater();
  const rides = normalizeRideBilling(rideBilling);
  const count = pendingEntries(rides).length;
  return (
    <>
      <Heading>{t('rides.title')}</Heading>
      <Panel>
        <Thing
          icon="receipt-outline"
          title={t(rides.direction === 'pago' ? 'rides.toPay' : 'rides.toCharge')}
          note={count ? t('rides.days', { count }) : t('rides.subtitle')}
          trailing={
            <Words as="h4">
              {fmtMoney(pendingTotal(rides), currencySymbol(rides.currency || budget.currency))}
            </Words>
          }
          onPress={() => navigate('RideBilling')}
        />
      </Panel>
    </>
  );
}
