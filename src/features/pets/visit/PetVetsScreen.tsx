import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { distanceUnit, isImperial, MI_PER_KM } from '#/i18n/units';
import { haversineKm } from '#/rules/freeday/nearby';
import { farAway, openingText } from '#/rules/pets/words';
import { type Around, around } from '#/rules/travel/around';
import { getCoordsDetailed } from '#/services/location';
import { findNearbyVets, geocodeCity, type NearbyVet, type VetSearchResult } from '#/services/nearbyVets';
import { callNumber, openOnMap } from '#/services/open';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Rings } from '#/ui/charts/Rings';
import { PillChoice } from '#/ui/choices/PillChoice';
import { TextField } from '#/ui/fields/TextField';
import { Photo } from '#/ui/people/Photo';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useNewest } from '#/ui/useNewest';

const RADII = [5, 10, 20] as const;
type Radius = (typeof RADII)[number];
/** A location from this time is still good enough. */
const RECENT_MS = 10 * 60_000;

type Point = { lat: number; lon: number };
type Problem = NonNullable<VetSearchResult['error']> | 'city';
type Vet = NearbyVet & { lng: number };
type Found = { from: Point | null; vets: Vet[]; problem: Problem | null };

const nameOf = ({ name }: NearbyVet) => name ?? t('pets.nearby.noName');

function call({ phone }: NearbyVet): void {
  if (phone) void callNumber(phone);
  else showToast({ message: t('pets.nearby.noPhone'), tone: 'warn', icon: 'call-outline' });
}

/** Vets near the user or in a city, those for emergencies first, with buttons that call them. */
export function PetVetsScreen(_: ScreenProps<'PetVets'>) {
  const { profile } = useApp();
  const { modules } = useColors();
  const { ask, busy } = useNewest();
  const [radius, setRadius] = useState<Radius>(10);
  const [found, setFound] = useState<Found | null>(null);
  const [chosen, setChosen] = useState<Vet | null>(null);
  const [isElsewhere, setElsewhere] = useState(false);
  const [city, setCity] = useState('');
  const units = profile?.units;

  const look = async (within: Radius, { where = '', mayAsk = true } = {}) => {
    const told = await ask(async (): Promise<Found> => {
      const here = where ? null : await getCoordsDetailed({ ask: mayAsk, recent: RECENT_MS });
      const from = where ? await geocodeCity(where) : (here?.coords ?? null);
      if (!from) return { from, vets: [], problem: where ? 'city' : (here?.reason ?? 'denied') };
      const { vets, error } = await findNearbyVets({ ...from, radiusKm: within });
      return { from, vets: vets.map((vet) => ({ ...vet, lng: vet.lon })), problem: error };
    });
    if (!told) return;
    const answer = told.answer ?? { from: null, vets: [], problem: 'network' as const };
    // If the user has never allowed the location, the app only asks after a tap.
    if (!mayAsk && answer.problem === 'denied') return;
    setChosen(null);
    setFound(answer);
    if (answer.problem === 'denied' || answer.problem === 'disabled') setElsewhere(true);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, on entering
  useEffect(() => {
    void look(radius, { mayAsk: false });
  }, []);
  const lookAgain = () => void look(radius, { where: isElsewhere ? city.trim() : '' });

  const unit = isImperial(units) ? MI_PER_KM : 1;
  const written = (away: number) => `${away} ${distanceUnit(units)}`;
  const { rings, spots } = found?.from
    ? around({ lat: found.from.lat, lng: found.from.lon }, found.vets, {
        measure: (from, to) => Math.max(1, Math.round(haversineKm(from, to) * unit)),
        ringsFor: (most) => (most > 10 ? [5, 10, 20] : most > 5 ? [3, 6, 10] : [2, 4, 6]),
      })
    : { rings: [3, 6, 10], spots: [] };
  const main: Around<Vet> | null =
    spots.find(({ place }) => place === chosen) ??
    spots.find(({ place }) => place.emergency && place.phone) ??
    spots[0] ??
    null;
  const others = found?.vets.filter((vet) => vet !== main?.place) ?? [];
  const { problem = null } = found ?? {};
  return (
    <Screen
      section="hogar"
      accent={modules.cleaning.from}
      title={t('pets.nearby.title')}
      right={
        <RoundButton
          icon={isElsewhere ? 'close' : 'search'}
          label={t(isElsewhere ? 'common.close' : 'pets.nearby.city')}
          onPress={() => setElsewhere(!isElsewhere)}
        />
      }
    >
      {isElsewhere && <CityField city={city} onCity={setCity} onLook={lookAgain} />}
      <Hill>
        <Rings
          icon="paw"
          rings={rings}
          spots={spots}
          chosen={main}
          onChoose={({ place }) => setChosen(place)}
          measure={written}
          ringName={written}
        />
        <View aria-live="polite">
          {busy ? (
            <Words as="h3">{t('pets.nearby.looking')}</Words>
          ) : main ? (
            <AboutVet vet={main.place} />
          ) : (
            <Words>
              {problem === null
                ? t('pets.nearby.lookWhy')
                : t(problem === 'city' ? 'pets.nearby.cityMissing' : `pets.nearby.error.${problem}`)}
            </Words>
          )}
        </View>
        <View style={styles.buttons}>
          {main && !busy ? (
            <CallAndGo vet={main.place} />
          ) : (
            <>
              <PrimaryButton
                tone="white"
                leadingIcon="location-outline"
                title={t('pets.nearby.look')}
                loading={busy}
                onPress={lookAgain}
              />
              {problem && !busy && <OnTheMap city={isElsewhere ? city.trim() : ''} />}
            </>
          )}
        </View>
      </Hill>
      <InColumn>
        <PillChoice<Radius>
          label={t('pets.nearby.title')}
          value={radius}
          onChange={(next) => {
            setRadius(next);
            if (found) void look(next, { where: isElsewhere ? city.trim() : '' });
          }}
          options={RADII.map((key) => {
            const distance = written(Math.round(key * unit));
            return { key, label: distance, spoken: t('pets.nearby.within', { distance }) };
          })}
        />
      </InColumn>
      <OtherVets vets={others} onChoose={setChosen} />
    </Screen>
  );
}

const CityField = ({
  city,
  onCity,
  onLook,
}: {
  city: string;
  onCity: (city: string) => void;
  onLook: () => void;
}) => (
  <TextField
    autoFocus
    value={city}
    onChangeText={onCity}
    accessibilityLabel={t('pets.nearby.city')}
    placeholder={t('pets.nearby.cityHint')}
    onSubmitEditing={onLook}
    returnKeyType="search"
    right={<RoundButton icon="search" label={t('pets.nearby.city')} onPress={onLook} />}
  />
);

function AboutVet({ vet }: { vet: Vet }) {
  const { profile } = useApp();
  return (
    <>
      <Words as="h2" lines={2}>
        {nameOf(vet)}
      </Words>
      <Words>
        {facts(
          vet.emergency && t('pets.nearby.emergency'),
          farAway(vet.distanceKm, profile?.units),
          !vet.emergency &&
            vet.openingHours &&
            t('pets.nearby.hours', { hours: openingText(vet.openingHours) }),
        )}
      </Words>
    </>
  );
}

const CallAndGo = ({ vet }: { vet: Vet }) => (
  <>
    <PrimaryButton
      tone="white"
      leadingIcon="call"
      title={t('pets.nearby.call')}
      accessibilityLabel={t('pets.nearby.callName', { name: nameOf(vet) })}
      onPress={() => call(vet)}
      style={styles.grow}
    />
    <PrimaryButton
      variant="secondary"
      leadingIcon="navigate"
      title={t('pets.nearby.go')}
      accessibilityLabel={t('pets.nearby.goTo', { name: nameOf(vet) })}
      onPress={() => void openOnMap(vet)}
      style={styles.grow}
    />
  </>
);

/** Searches in the phone's map instead. */
const OnTheMap = ({ city }: { city: string }) => (
  <PrimaryButton
    variant="secondary"
    leadingIcon="map-outline"
    title={t('pets.nearby.map')}
    onPress={() => void openOnMap({ name: facts(t('pets.nearby.mapQuery'), city) })}
  />
);

function OtherVets({ vets, onChoose }: { vets: readonly Vet[]; onChoose: (vet: Vet) => void }) {
  const { profile } = useApp();
  const { dangerInk } = useColors();
  if (!vets.length) return null;
  return (
    <Panel plain>
      {vets.map((vet) => (
        <Thing
          key={vet.id}
          leading={<Photo uri={vet.thumb} icon={vet.emergency ? 'pulse' : 'paw'} width={48} />}
          title={nameOf(vet)}
          note={
            <Words as="bodySmall" tone="secondary" lines={2}>
              {vet.emergency && (
                <Words as="bodySmall" color={dangerInk}>
                  {`${t('pets.nearby.emergency')} · `}
                </Words>
              )}
              {facts(
                farAway(vet.distanceKm, profile?.units),
                vet.openingHours && openingText(vet.openingHours),
              )}
            </Words>
          }
          onPress={() => onChoose(vet)}
          trailing={
            <RoundButton
              icon={vet.phone ? 'call' : 'call-outline'}
              label={t('pets.nearby.callName', { name: nameOf(vet) })}
              onPress={() => call(vet)}
            />
          }
        />
      ))}
    </Panel>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  grow: { flexGrow: 1 },
});
