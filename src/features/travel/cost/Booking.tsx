import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { fmtMoney } from '#/i18n/money';
import { type TextKey, t } from '#/i18n/t';
import { activityLinks, type BookingLink, flightLinks, guideLinks, hotelLinks } from '#/rules/travel/booking';
import type { PriceRange, TripPriceRanges } from '#/rules/travel/cost';
import type { Trip } from '#/rules/travel/record';
import { openLink } from '#/services/open';
import { chooseOption } from '#/services/optionSheet';
import { spacing } from '#/theme/tokens';
import { InColumn } from '#/ui/screen/Screen';
import { Fold } from '#/ui/surfaces/Fold';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import type { TripCost } from './costOfTrip';

/** "de 128 a 220 €", converted to the user's currency if the exchange rate is known. */
export function rangeWords(range: PriceRange | null, { ranges, rate }: TripCost, currency: string): string {
  if (!range) return '';
  const write = (amount: number) =>
    rate === null ? fmtMoney(amount, ranges.currency) : fmtMoney(Math.round(amount * rate), currency);
  return t('travel.cost.fromTo', { min: write(range.min), max: write(range.max) });
}

type PriceName = keyof Pick<TripPriceRanges, 'hotel3' | 'hotel4' | 'airbnb' | 'activityAvg' | 'guideDay'>;

const GROUPS: readonly {
  title: TextKey;
  icon: string;
  links: (trip: Trip) => BookingLink[];
  prices: readonly (readonly [PriceName, TextKey])[];
}[] = [
  {
    title: 'travel.booking.hotels',
    icon: 'bed-outline',
    links: hotelLinks,
    prices: [
      ['hotel3', 'travel.booking.perNight'],
      ['hotel4', 'travel.booking.perNight'],
      ['airbnb', 'travel.booking.perNight'],
    ],
  },
  {
    title: 'travel.booking.activities',
    icon: 'sparkles-outline',
    links: activityLinks,
    prices: [['activityAvg', 'travel.cost.perPerson']],
  },
  {
    title: 'travel.booking.guides',
    icon: 'walk-outline',
    links: guideLinks,
    prices: [['guideDay', 'travel.booking.perDay']],
  },
];

const noteOf = ({ hasDates, note }: BookingLink): string | undefined =>
  facts(hasDates && t('travel.booking.hasDates'), note) || undefined;

/** Links to websites where the trip can be booked, already filled in, with the usual price. */
export function Booking({ trip, cost, currency }: { trip: Trip; cost: TripCost; currency: string }) {
  return (
    <>
      <Heading>{t('travel.booking.title')}</Heading>
      <InColumn>
        <Words as="bodySmall" tone="secondary">
          {t('travel.booking.help')}
        </Words>
      </InColumn>
      <View>
        {GROUPS.map(({ title, icon, links, prices }) => (
          <Fold key={title} title={t(title)}>
            <InColumn>
              <View style={styles.prices}>
                {prices.map(([name, unit]) =>
                  cost.ranges[name] ? (
                    <Words key={name} as="bodySmall" tone="secondary">
                      {`${t(`travel.booking.${name}`)}: ${rangeWords(cost.ranges[name], cost, currency)} ${t(unit)}`}
                    </Words>
                  ) : null,
                )}
              </View>
            </InColumn>
            <Panel>
              {links(trip).map((link) => (
                <Thing
                  key={link.key}
                  icon={link.compares ? 'git-compare-outline' : icon}
                  title={link.label}
                  note={noteOf(link)}
                  role="link"
                  onPress={() => void openLink(link.url)}
                />
              ))}
            </Panel>
          </Fold>
        ))}
      </View>
    </>
  );
}

/** Opens a flight search. If there are several, the user chooses one. */
export async function searchFlights(trip: Trip): Promise<void> {
  const links = flightLinks(trip);
  const chosen =
    links.length > 1
      ? await chooseOption({
          title: t('travel.cost.searchFlights'),
          icon: 'airplane',
          options: links.map((link) => ({ label: facts(link.label, noteOf(link)), value: link.url })),
        })
      : links[0]?.url;
  if (chosen) await openLink(chosen);
}

const styles = StyleSheet.create({ prices: { gap: 2, marginBottom: spacing.sm } });
