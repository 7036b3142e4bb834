import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, monthOf } from '#/core/days';
import { facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { rangeWords } from '#/i18n/rangeWords';
import { t } from '#/i18n/t';
import { normalizeRideBilling, type RideInvoice } from '#/rules/records/record';
import { entryFor, pendingEntries, pendingTotal } from '#/rules/records/rides';
import { navigate } from '#/services/navigation';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { useFrame } from '#/ui/screen/frame';
import { Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigMoney } from '#/ui/text/BigMoney';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { Heap } from './Heap';
import { NoteSheet } from './NoteSheet';
import { PunchCard, stepMonth } from './PunchCard';
import { RideInvoiceScreen } from './RideInvoiceScreen';
import { RideSettings } from './RideSettings';
import { useMarking } from './useMarking';

const MOST_INVOICES = 6;

/** Billing of a service that is paid by the day: a calendar for marking the days, and their total. */
export function RideBillingScreen({
  embedded = false,
}: Partial<ScreenProps<'RideBilling'>> & { embedded?: boolean }) {
  const app = useApp();
  const rides = normalizeRideBilling(app.rideBilling);
  const currency = currencySymbol(rides.currency || app.budget.currency);
  const today = useToday();
  const mark = useMarking();
  const isRead = useLoaded('rideBilling', 'budget');
  const thisMonth = monthOf(today);
  /** Where somebody has paged to. Otherwise the card goes on to the next month by itself. */
  const [paged, setPaged] = useState<string | null>(null);
  const month = paged ?? thisMonth;
  const [isClosing, setClosing] = useState(false);
  const [isReading, setReading] = useState(false);
  // The form for the price of a day opens by itself until there is a price.
  const [asked, setAsked] = useState<boolean | null>(null);
  const isNew = isRead && !rides.defaultPrice && rides.entries.every(({ price }) => price === null);
  const { width, gutter } = useFrame();

  if (embedded && isClosing) return <RideInvoiceScreen embedded onClose={() => setClosing(false)} />;

  const open = pendingEntries(rides);
  const isToday = entryFor(rides, today)?.status === 'pending';
  const pays = rides.direction === 'pago';
  const cardWidth = Math.min(width, 560) - 2 * Math.min(gutter, 12) - (embedded ? 2 * spacing.md : 0);
  const perDay = rides.defaultPrice
    ? t('rides.perDay', { price: fmtMoney(rides.defaultPrice, currency) })
    : t('rides.noPrice');
  const isSame = open.every(({ price }) => price === (rides.defaultPrice || null));

  return (
    <Screen
      embedded={embedded}
      section="economia"
      title={t('rides.title')}
      subtitle={rides.concept || t('rides.subtitle')}
      right={
        <RoundButton icon="settings-outline" label={t('rides.settings')} onPress={() => setAsked(true)} />
      }
    >
      <Hill embedded={embedded}>
        <View style={styles.top}>
          <View style={styles.grow}>
            <Words as="h4">{t(pays ? 'rides.toPay' : 'rides.toCharge')}</Words>
            <BigMoney amount={pendingTotal(rides)} currency={currency} />
            <Words as="bodySmall">
              {open.length
                ? facts(t('rides.days', { count: open.length }), isSame && perDay)
                : t('rides.tapToStart')}
            </Words>
          </View>
          {embedded ? (
            <RoundButton icon="settings-outline" label={t('rides.settings')} onPress={() => setAsked(true)} />
          ) : (
            <Heap days={open} />
          )}
        </View>
        <View style={[styles.card, { marginHorizontal: embedded ? -spacing.xs : -spacing.cardPad }]}>
          <PunchCard
            rides={rides}
            month={month}
            today={today}
            width={cardWidth}
            onMonth={(step) =>
              setPaged((shown) => {
                const next = stepMonth(shown ?? thisMonth, step);
                return next === thisMonth ? null : next;
              })
            }
            onDay={mark}
          />
        </View>
        <View style={styles.buttons}>
          {open.length ? (
            <PrimaryButton
              tone="white"
              title={t(pays ? 'rides.closeReceipt' : 'rides.close')}
              onPress={() => (embedded ? setClosing(true) : navigate('RideInvoice'))}
              style={styles.main}
            />
          ) : null}
          <PrimaryButton
            tone={open.length ? undefined : 'white'}
            variant={open.length ? 'secondary' : 'primary'}
            leadingIcon={isToday ? 'checkmark' : 'add'}
            title={t(isToday ? 'rides.today' : 'rides.markToday')}
            accessibilityLabel={t(isToday ? 'rides.unmarkToday' : 'rides.markToday')}
            onPress={() => mark()}
            style={styles.second}
          />
        </View>
      </Hill>
      {rides.invoices.length ? (
        <>
          <Heading>{t('rides.history')}</Heading>
          <FlatPanel>
            {rides.invoices.slice(0, MOST_INVOICES).map((invoice) => (
              <Cycle key={invoice.id} invoice={invoice} currency={currency} today={today} />
            ))}
          </FlatPanel>
        </>
      ) : null}
      <Legend />
      <Panel>
        <Thing
          icon="document-text-outline"
          title={t('rides.note.title')}
          note={t('rides.note.example')}
          onPress={() => setReading(true)}
        />
      </Panel>
      <NoteSheet visible={isReading} month={month} onClose={() => setReading(false)} />
      <RideSettings visible={asked ?? isNew} onClose={() => setAsked(false)} />
    </Screen>
  );
}

/** Explains the holes and ticks on the card. */
function Legend() {
  const { ink } = useAccentColours();
  const { textTertiary } = useColors();
  return (
    <View style={styles.legend}>
      <Icon name="ellipse" size={12} color={ink} />
      <Words as="bodySmall" tone="secondary" style={styles.meaning}>
        {t('rides.pending')}
      </Words>
      <Icon name="checkmark" size={14} color={textTertiary} />
      <Words as="bodySmall" tone="secondary">
        {t('rides.paid')}
      </Words>
    </View>
  );
}

function Cycle({ invoice, currency, today }: { invoice: RideInvoice; currency: string; today: DayKey }) {
  const { fromISO, toISO, count, template, total, number } = invoice;
  const year = toISO.slice(0, 4);
  return (
    <Thing
      done
      title={facts(rangeWords(fromISO, toISO), year !== today.slice(0, 4) && year)}
      note={facts(t('rides.days', { count }), t(`rides.template.${template}`), number)}
      trailing={<Words as="numeric">{fmtMoney(total, invoice.currency ?? currency)}</Words>}
    />
  );
}

const styles = StyleSheet.create({
  legend: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: spacing.cardPad },
  meaning: { marginRight: spacing.sm },
  top: { flexDirection: 'row', alignItems: 'flex-end', marginTop: -9 },
  grow: { flex: 1 },
  card: { marginTop: -2 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.xs },
  main: { flexGrow: 1 },
  second: { flexGrow: 1, paddingHorizontal: 14 },
});
