import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { capitalise, facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { figure } from '#/i18n/figure';
import { getLang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { type Around, around } from '#/rules/travel/around';
import type { Point } from '#/rules/travel/record';
import { getCoords } from '#/services/location';
import { openOnMap } from '#/services/open';
import {
  geocode,
  nearby,
  PLACE_CATEGORIES,
  type PlaceCategory,
  type PlaceResult,
  PlacesError,
  searchPlaces,
} from '#/services/places';
import { showToast } from '#/services/toast';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Rings } from '#/ui/charts/Rings';
import { PillChoice } from '#/ui/choices/PillChoice';
import { TextField } from '#/ui/fields/TextField';
import { useFrame } from '#/ui/screen/frame';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Beside } from '#/ui/text/Beside';
import { Icon } from '#/ui/text/Icon';
import { Sources } from '#/ui/text/Sources';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useNewest } from '#/ui/useNewest';
import { useTravelAccent } from '../words';

const ICONS: Record<PlaceCategory, string> = {
  gym: 'barbell',
  restaurant: 'restaurant',
  veterinary_care: 'paw',
  pharmacy: 'medkit',
  park: 'leaf',
};
const KINDS = Object.keys(PLACE_CATEGORIES) as PlaceCategory[];
/** The key of a free search, which another screen can ask for: "taller mecánico". */
const WORDS = 'words';
type Kind = PlaceCategory | typeof WORDS;

type Problem = 'noResults' | 'noLocation' | 'notConfigured' | 'failed';
type Result = {
  kind: Kind;
  /** The place that was searched. Null for the user's location. */
  place: string | null;
  from: Point | null;
  places: PlaceResult[];
  problem: Problem | null;
};

/** In a narrower window, the kinds of places need the whole width to fit on one line. */
const NARROW = 380;

const isKind = (value: unknown): value is PlaceCategory => KINDS.includes(value as PlaceCategory);

const problemOf = (error: Error): Problem =>
  error instanceof PlacesError && error.code === 'not_configured' ? 'notConfigured' : 'failed';

const stars = (rating: number | null) => (rating === null ? '' : figure(rating, 1));

/** A place in a few words: whether it is open, and its distance. */
function stateOf({ place, minutes }: Around<PlaceResult>): string {
  const walk = t('nearby.walk', { count: minutes });
  if (place.openNow === null) return capitalise(walk);
  return `${t(place.openNow ? 'nearby.open' : 'nearby.closed')}, ${walk}`;
}

function Row({ spot, onPress }: { spot: Around<PlaceResult>; onPress: () => void }) {
  const { textTertiary } = useColors();
  const { place, minutes } = spot;
  const name = place.name ?? t('nearby.unnamed');
  return (
    <Thing
      title={name}
      note={
        <Words as="bodySmall" tone="secondary" lines={2}>
          {place.openNow === false ? (
            <Words as="bodySmall" tone="danger">
              {`${t('nearby.closed')}${place.address ? ', ' : ''}`}
            </Words>
          ) : null}
          {place.address}
        </Words>
      }
      label={facts(`${name}, ${stateOf(spot)}`, place.rating && `★ ${stars(place.rating)}`, place.address)}
      onPress={onPress}
      trailing={
        <View style={styles.end}>
          {place.rating === null ? null : (
            <View style={styles.rating}>
              <Icon name="star" size={12} color={textTertiary} />
              <Words as="bodySmall" tone="secondary">
                {stars(place.rating)}
              </Words>
            </View>
          )}
          <Words as="numeric" lines={1} style={styles.minutes}>
            {t('nearby.minutes', { count: minutes })}
          </Words>
        </View>
      }
    />
  );
}

/** Places near the user or near a typed address, with their walking distance. */
export function NearbyScreen({ route }: ScreenProps<'Nearby'>) {
  const accent = useTravelAccent();
  const { width } = useFrame();
  const { category, query = '' } = route.params ?? {};
  const words = !isKind(category) ? query.trim() : '';
  const [kind, setKind] = useState<Kind>(words ? WORDS : isKind(category) ? category : 'gym');
  const [result, setResult] = useState<Result | null>(null);
  const [chosen, setChosen] = useState<PlaceResult | null>(null);
  const [isElsewhere, setElsewhere] = useState(false);
  const [typed, setTyped] = useState('');
  const { ask, busy } = useNewest();

  async function look(place: string | null, of = kind, at: Point | null = null) {
    const told = await ask(async (signal) => {
      const here = place === null && !at ? await getCoords() : null;
      const there = place !== null && !at ? await geocode(place, { signal }) : null;
      const from = at ?? there ?? (here && { lat: here.lat, lng: here.lon });
      if (!from) return null;
      const places =
        of === WORDS
          ? await searchPlaces({ ...from, query: words, lang: getLang(), max: 10, signal })
          : await nearby({ ...from, category: of, signal });
      return { from, places };
    });
    if (!told) return;
    const { answer, problem } = told;
    const found = answer?.places ?? [];
    const why = problem ? problemOf(problem) : !answer ? 'noLocation' : found.length ? null : 'noResults';
    setChosen(null);
    setResult({ kind: of, place, from: answer?.from ?? null, places: found, problem: why });
    if (why === 'noLocation') setElsewhere(true);
  }
  // If another screen has asked for a search, it starts at once.
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, on entering
  useEffect(() => {
    if (words) void look(null);
  }, []);
  /** If there are results already, searches again, because they belong to another kind of place. */
  const choose = (next: Kind) => {
    setKind(next);
    if (result?.from) void look(result.place, next, result.from);
  };
  const lookElsewhere = () => {
    if (typed.trim()) void look(typed.trim());
    else showToast({ tone: 'warn', message: t('nearby.missing') });
  };

  const isCurrent = result !== null && result.kind === kind;
  const { rings, spots } =
    isCurrent && result.from ? around(result.from, result.places) : { rings: [5, 10, 15], spots: [] };
  const main =
    spots.find(({ place }) => place === chosen) ??
    spots.find(({ place }) => place.openNow !== false) ??
    spots[0] ??
    null;
  // A place without coordinates, or for which there is no room on the rings, is listed below and opened on the map.
  const others = !isCurrent
    ? []
    : result.places.filter((place) => !spots.some((spot) => spot.place === place));
  return (
    <Screen
      title={result?.place ? t('nearby.titleIn', { place: result.place }) : t('nearby.title')}
      accent={accent}
      right={
        <RoundButton
          icon={isElsewhere ? 'close' : 'search'}
          label={t(isElsewhere ? 'common.close' : 'nearby.elsewhere')}
          onPress={() => setElsewhere(!isElsewhere)}
        />
      }
    >
      {isElsewhere ? (
        <View style={styles.elsewhere}>
          <View style={styles.grow}>
            <TextField
              autoFocus
              accessibilityLabel={t('nearby.elsewhere')}
              placeholder={t('nearby.elsewherePlaceholder')}
              value={typed}
              onChangeText={setTyped}
              onSubmitEditing={lookElsewhere}
              returnKeyType="search"
            />
          </View>
          <RoundButton icon="search" label={t('nearby.elsewhere')} onPress={lookElsewhere} />
        </View>
      ) : null}
      <Hill>
        <Rings rings={rings} spots={spots} chosen={main} onChoose={({ place }) => setChosen(place)} />
        <View style={styles.foot}>
          <Beside
            aria-live="polite"
            end={
              isCurrent && main ? (
                <PrimaryButton
                  tone="white"
                  leadingIcon="navigate"
                  title={t('nearby.go')}
                  accessibilityLabel={t('nearby.goTo', { name: main.place.name ?? t('nearby.unnamed') })}
                  onPress={() => void openOnMap(main.place)}
                />
              ) : isCurrent && result.problem === 'notConfigured' ? (
                <PrimaryButton
                  tone="white"
                  leadingIcon="map-outline"
                  title={t('nearby.onMap')}
                  onPress={() => void openOnMap({ name: kind === WORDS ? words : t(`nearby.cat.${kind}`) })}
                />
              ) : (
                <PrimaryButton
                  tone="white"
                  title={t('nearby.search')}
                  loading={busy}
                  onPress={() => void look((isElsewhere && typed.trim()) || (result?.place ?? null))}
                />
              )
            }
          >
            {busy ? (
              <Words>{t('nearby.looking')}</Words>
            ) : isCurrent && main ? (
              <>
                <Words as="h2" lines={2}>
                  {main.place.name ?? t('nearby.unnamed')}
                </Words>
                <Words>{stateOf(main)}</Words>
              </>
            ) : isCurrent && result.problem ? (
              <>
                <Words as="h3">{t(`nearby.${result.problem}`)}</Words>
                <Words>{t(`nearby.${result.problem}Body`)}</Words>
              </>
            ) : (
              <Words>{t('nearby.hint')}</Words>
            )}
          </Beside>
        </View>
      </Hill>
      <View style={width < NARROW ? undefined : styles.kinds}>
        <PillChoice<Kind>
          short
          label={t('nearby.hint')}
          value={kind}
          onChange={choose}
          options={[
            ...(words ? [{ key: WORDS, label: words, icon: 'search' } as const] : []),
            ...KINDS.map((key) => ({ key, label: t(`nearby.cat.${key}`), icon: ICONS[key] })),
          ]}
        />
      </View>
      {spots.length > 1 || others.length ? (
        <Panel plain>
          {spots
            .filter((spot) => spot !== main)
            .map((spot) => (
              <Row
                key={spot.place.id ?? `${spot.place.name} ${spot.minutes}`}
                spot={spot}
                onPress={() => setChosen(spot.place)}
              />
            ))}
          {others.map((place, at) => (
            <Thing
              key={place.id ?? at}
              title={place.name ?? t('nearby.unnamed')}
              note={place.address}
              role="link"
              onPress={() => void openOnMap(place)}
            />
          ))}
        </Panel>
      ) : null}
      <InColumn>
        <Sources of={isCurrent ? result.places.map(({ source }) => source) : []} />
      </InColumn>
    </Screen>
  );
}

const styles = StyleSheet.create({
  elsewhere: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  grow: { flex: 1 },
  kinds: { paddingHorizontal: spacing.cardPad },
  foot: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  end: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  rating: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  minutes: { minWidth: 56, textAlign: 'right' },
});
