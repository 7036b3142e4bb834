import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { TRAVEL_INTERESTS } from '#/data/travel/options';
import { figure } from '#/i18n/figure';
import { getLang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { formatTemp, resolveTempUnit } from '#/i18n/temperature';
import { namedPlace } from '#/rules/travel/named';
import type { Trip } from '#/rules/travel/record';
import { citiesOf, cityOn } from '#/rules/travel/route';
import { orToast } from '#/services/ai/ask';
import { hasAI } from '#/services/ai/hasAI';
import { aiPlaceReasons } from '#/services/ai/prompts/placeReasons';
import { openOnMap } from '#/services/open';
import { geocode, nearby, type PlaceResult, PlacesError } from '#/services/places';
import { getEnvContext, type Weather } from '#/services/weather';
import { changeTrip, removePlace, type TripPlaces } from '#/state/actions/travel';
import { type AppState, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { radius, spacing } from '#/theme/tokens';
import { AIButton } from '#/ui/buttons/AIButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { InColumn } from '#/ui/screen/Screen';
import { Fold } from '#/ui/surfaces/Fold';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { RowActions } from '#/ui/surfaces/RowActions';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Sources } from '#/ui/text/Sources';
import { Words } from '#/ui/text/Words';
import { useNewest } from '#/ui/useNewest';
import { useToday } from '#/ui/useToday';
import { PlacePhoto } from '../pictures/PlacePhoto';
import { type EditedPlace, PlaceSheet } from '../sheets/PlaceSheet';

const LISTS: readonly TripPlaces[] = ['hotels', 'restaurants', 'attractions'];
const MOST_ASKED = 16;

const stars = (rating: number | null | undefined) => (rating ? `★ ${figure(rating, 1)}` : '');

/** Asks the AI for a description of each place that has none. */
async function explain(app: AppState, trip: Trip): Promise<void> {
  const open = LISTS.flatMap((list) => trip[list]).filter(({ name }) => !trip.placeReasons[name]);
  const places = [...new Map(open.map((place) => [place.name, place])).values()].slice(0, MOST_ASKED);
  if (!places.length) return;
  const liked = TRAVEL_INTERESTS.filter(({ id }) => trip.interests.includes(id));
  const asked = {
    places,
    destination: trip.dest,
    interests: liked.map(({ labelKey }) => t(labelKey)),
    lang: getLang(),
  };
  const answer = await orToast(() => aiPlaceReasons(asked), t('travel.places.reasonsFailed'));
  if (!answer) return;
  changeTrip(app, trip.id, ({ placeReasons }) => ({
    placeReasons: { ...placeReasons, ...answer.reasons },
  }));
}

function PlaceRow({
  trip,
  list,
  position,
  onEdit,
}: {
  trip: Trip;
  list: TripPlaces;
  position: number;
  onEdit: (place: EditedPlace) => void;
}) {
  const app = useAppNow();
  const [isOpen, setOpen] = useState(false);
  const place = trip[list][position]!;
  const { name, address, rating, lat, lng } = place;
  return (
    <View>
      <Thing
        leading={
          <PlacePhoto place={namedPlace(trip, place)} hour={13} width={52} height={52} round={radius.md} />
        }
        title={name}
        note={facts(stars(rating), address)}
        expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
      >
        {trip.placeReasons[name] ? <Words as="bodySmall">{trip.placeReasons[name]}</Words> : null}
      </Thing>
      {isOpen ? (
        <Inset tinted>
          <RowActions
            actions={[
              {
                title: t('travel.places.map'),
                icon: 'map-outline',
                onPress: () => void openOnMap({ name, address: address || trip.dest, lat, lng }),
              },
              {
                title: t('travel.places.edit'),
                icon: 'create-outline',
                onPress: () => onEdit({ list, position }),
              },
              {
                title: t('travel.places.remove'),
                icon: 'trash-outline',
                danger: true,
                onPress: () =>
                  withUndo(app, t('travel.places.removed'), () => removePlace(app, trip.id, list, position)),
              },
            ]}
          />
        </Inset>
      ) : null}
    </View>
  );
}

/** The hotels, restaurants and sights of a trip, each with the reason why it was chosen. */
export function Places({ trip }: { trip: Trip }) {
  const app = useAppNow();
  const [edited, setEdited] = useState<EditedPlace | null>(null);
  const { ask, busy } = useNewest();
  const count = LISTS.flatMap((list) => trip[list]).length;
  const isExplained = LISTS.flatMap((list) => trip[list]).every(({ name }) => trip.placeReasons[name]);
  return (
    <Fold title={t('travel.places.title')} note={count ? figure(count) : undefined}>
      {LISTS.map((list) => (
        <View key={list} style={styles.list}>
          <Heading right={t('travel.list.add')} onPress={() => setEdited({ list, position: null })}>
            {t(`travel.places.${list}`)}
          </Heading>
          {trip[list].length ? (
            <Panel>
              {trip[list].map((place, position) => (
                <PlaceRow
                  key={`${place.name} ${position}`}
                  trip={trip}
                  list={list}
                  position={position}
                  onEdit={setEdited}
                />
              ))}
            </Panel>
          ) : null}
        </View>
      ))}
      {count > 0 && !isExplained && hasAI() ? (
        <InColumn>
          <AIButton
            variant="secondary"
            size="sm"
            title={t('travel.places.reasons')}
            loading={busy}
            onPress={() => void ask(() => explain(app, trip))}
            style={styles.left}
          />
        </InColumn>
      ) : null}
      <PlaceSheet trip={trip} of={edited} onClose={() => setEdited(null)} />
    </Fold>
  );
}

const KINDS = ['restaurant', 'park', 'gym', 'pharmacy'] as const;
type Kind = (typeof KINDS)[number];
const ICONS: Record<Kind, string> = {
  restaurant: 'restaurant',
  park: 'leaf',
  gym: 'barbell',
  pharmacy: 'medkit',
};

type Found = {
  places: PlaceResult[];
  weather: Weather | null;
  sources: (string | null | undefined)[];
  problem: string | null;
};

/** Places near the trip's cities, and the weather there. */
export function Around({ trip }: { trip: Trip }) {
  const app = useAppNow();
  const cities = [...new Set(citiesOf(trip).map(({ city }) => city))];
  const today = useToday();
  const [kind, setKind] = useState<Kind | null>(null);
  const [chosen, setCity] = useState<string | null>(null);
  const city = chosen && cities.includes(chosen) ? chosen : cityOn(trip, today);
  const [found, setFound] = useState<Found | null>(null);
  const { ask, busy } = useNewest();
  if (!city) return null;
  const look = async (wanted: Kind, where: string) => {
    setKind(wanted);
    setCity(where);
    setFound(null);
    const told = await ask(async (signal) => {
      const own = trip.segments.find((one) => one.city === where)?.place;
      const point = own ?? (where === trip.dest ? trip.place : null) ?? (await geocode(where, { signal }));
      const [places, env] = await Promise.all([
        nearby({ ...point, category: wanted, signal }),
        getEnvContext(point).catch(() => null),
      ]);
      const sources = [env?.source, ...places.map(({ source }) => source)];
      return { places, weather: env?.weather ?? null, sources };
    });
    if (!told) return;
    const { answer, problem } = told;
    const isMissing = problem instanceof PlacesError && problem.code === 'not_configured';
    setFound({
      places: answer?.places ?? [],
      weather: answer?.weather ?? null,
      sources: answer?.sources ?? [],
      problem: problem
        ? t(isMissing ? 'places.notConfigured' : 'travel.places.failed')
        : answer?.places.length
          ? null
          : t('travel.places.noResults'),
    });
  };
  const temp = found?.weather?.tempC;
  return (
    <Fold title={t('travel.places.around', { city })}>
      <InColumn>
        <View style={styles.list}>
          {cities.length > 1 ? (
            <PillChoice
              label={t('travel.cities.title')}
              options={cities.map((key) => ({ key, label: key }))}
              value={city}
              onChange={(where) => void look(kind ?? 'restaurant', where)}
            />
          ) : null}
          <PillChoice
            label={t('travel.places.around', { city })}
            options={KINDS.map((key) => ({ key, label: t(`travel.places.cat.${key}`), icon: ICONS[key] }))}
            value={kind ?? undefined}
            onChange={(wanted) => void look(wanted, city)}
          />
          {busy ? <Words tone="secondary">{t('nearby.looking')}</Words> : null}
          {typeof temp === 'number' ? (
            <Words tone="secondary">
              {t('travel.places.weather', {
                temp: formatTemp(temp, resolveTempUnit(app.personalization.tempUnit)),
                condition: found?.weather?.condition.toLowerCase() ?? '',
              })}
            </Words>
          ) : null}
          {found?.problem ? <Words tone="secondary">{found.problem}</Words> : null}
        </View>
      </InColumn>
      {found?.places.length ? (
        <Panel plain>
          {found.places.map((place, at) => (
            <Thing
              key={place.id ?? at}
              icon="location-outline"
              title={place.name ?? t('nearby.unnamed')}
              note={facts(stars(place.rating), place.address)}
              role="link"
              onPress={() => void openOnMap(place)}
            />
          ))}
        </Panel>
      ) : null}
      <InColumn>
        <Sources of={found?.sources ?? []} />
      </InColumn>
    </Fold>
  );
}

const styles = StyleSheet.create({
  list: { gap: spacing.md },
  left: { alignSelf: 'flex-start' },
});
