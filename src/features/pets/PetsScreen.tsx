import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Path } from 'react-native-svg';
import { dayOf } from '#/core/days';
import { hasWord } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { dateWords } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { nextNeeds, type PetNeed } from '#/rules/pets/next';
import type { Pet } from '#/rules/pets/record';
import { daysLeft, isLow, runOutISO } from '#/rules/pets/supply';
import { dayWord, petLine, tagWords } from '#/rules/pets/words';
import { navigate } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import { openNewBag } from '#/state/actions/pets';
import { useApp, useLoaded } from '#/state/app';
import { withUndo } from '#/state/undo';
import { mix } from '#/theme/colour';
import { DRAWN_WIDTH } from '#/theme/ground';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Screen } from '#/ui/screen/Screen';
import { CREST, Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { useDrawing } from '#/ui/surfaces/useDrawing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHour } from '#/ui/useHour';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { PetSign } from './animals/Animals';
import { Bowl } from './animals/Foods';
import { OverHill, type Standing } from './animals/OverHill';
import { Tag } from './animals/Tag';
import { DosesToday } from './DosesToday';
import { PetSheet } from './PetSheet';
import { useNeeds } from './useNeeds';

/**
 * The size of the pets and their height above the hill, depending on their number. From four on, the row scrolls
 * sideways.
 */
const SIDE_BY_SIDE = [
  { size: 1, above: 192, margin: 0 },
  { size: 0.86, above: 154, margin: 14 },
  { size: 0.6, above: 124, margin: 11 },
];
const COLUMN = 118;
const MOST_AFTER = 4;

const sideBySide = (count: number) => SIDE_BY_SIDE[Math.min(count, SIDE_BY_SIDE.length) - 1]!;
const drawnWidth = (count: number) =>
  count > SIDE_BY_SIDE.length ? count * COLUMN + 2 * sideBySide(count).margin : DRAWN_WIDTH;

/** The pet for an action: the only one, or the one that the user selects. */
async function whichOf(pets: readonly Pet[]): Promise<Pet | null> {
  if (pets.length < 2) return pets[0] ?? null;
  const options = pets.map((pet) => ({ label: pet.name, icon: 'paw-outline', value: pet }));
  return chooseOption<Pet>({ title: t('pets.which'), icon: 'paw-outline', options });
}

/** The pets behind the hill, each with its next need as a tag on its collar. */
function Row({ pets, next }: { pets: readonly Pet[]; next: (pet: Pet) => PetNeed | undefined }) {
  const { hill } = useAccentColours();
  const today = useToday();
  const hour = useHour();
  const { size, above, margin } = sideBySide(pets.length);
  const drawn = drawnWidth(pets.length);
  const { scale, left, width } = useDrawing(drawn);
  const column = (drawn - 2 * margin) / pets.length;
  const xOf = (at: number) => margin + column * (at + 0.5);
  const standing = pets.map(
    ({ id, species }, at): Standing => ({
      id,
      species,
      x: xOf(at),
      size,
      look: at < pets.length / 2 ? [1, -1] : [-1, -1],
      isAsleep: hour > 22 || hour < 6,
    }),
  );
  const row = (
    <View style={{ width }}>
      <OverHill pets={standing} above={above} drawn={drawn} collar>
        {pets.map(({ id, species }, at) => {
          const collar = above + (species === 'other' ? 38 : 12);
          return (
            <G key={id}>
              <Path d={`M${xOf(at)} ${collar}V${above + CREST + 4}`} stroke="#FFFFFF" strokeWidth={4} />
              <Circle cx={xOf(at)} cy={collar} r={5.5} fill={hill} stroke="#FFFFFF" strokeWidth={3.6} />
            </G>
          );
        })}
      </OverHill>
      <View style={[styles.columns, { backgroundColor: hill, paddingHorizontal: left + margin * scale }]}>
        {pets.map((pet) => {
          const need = next(pet);
          const when = need && tagWords(need, today).spoken;
          // "Vacuna, Rabia, mañana": the tag says the kind, and the name may not.
          const name = need && (hasWord(need.name, need.word) ? need.name : `${need.word}, ${need.name}`);
          const what = need ? `${name}, ${when}` : t('pets.nothingDue');
          return (
            <ScalePressable
              key={pet.id}
              accessibilityLabel={`${pet.name}: ${what}`}
              accessibilityHint={t('pets.open', { name: pet.name })}
              haptic={8}
              onPress={() => navigate('PetDetail', { petId: pet.id })}
              // Extends up to the pet, so that a tap on it counts.
              style={[styles.column, { marginTop: -above * scale, paddingTop: above * scale }]}
            >
              <Tag need={need} />
              <Words as={pets.length > 2 ? 'h3' : 'h2'} center lines={1} style={styles.name}>
                {pet.name}
              </Words>
              <Words as="bodySmall" center lines={1} color="#FFFFFF">
                {need?.word ?? t('pets.nothingDue')}
              </Words>
            </ScalePressable>
          );
        })}
      </View>
    </View>
  );
  // Only used if needed, because a scrolling row cuts off the ears of the large ones.
  if (pets.length <= SIDE_BY_SIDE.length) return row;
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.row}>
      {row}
    </ScrollView>
  );
}

const fullness = (days: number) => (days >= 10 ? 3 : days > 5 ? 2 : days >= 1 ? 1 : 0);

/** How long the open bags of food will last. The heading is about the one that ends first. */
function Food({ pets }: { pets: readonly Pet[] }) {
  const app = useApp();
  const { fill, ink } = useAccentColours();
  const { text } = useColors();
  const fed = pets.filter((pet) => pet.food);
  if (!fed.length) return null;
  const left = (pet: Pet) => Math.ceil(daysLeft(pet.food!));
  const inDays = (pet: Pet) =>
    left(pet) < 1 ? t('pets.food.out') : t('pets.food.days', { count: left(pet) });
  const lowest = fed.reduce((least, pet) => (left(pet) < left(least) ? pet : least));
  const words = { name: lowest.name, days: inDays(lowest) };
  const heading = () => {
    if (left(lowest) < 1) return t('pets.food.none', words);
    if (isLow(lowest.food!)) return t('pets.food.low', words);
    return fed.length > 1 ? t('pets.food.enough') : t('pets.food.enoughOne', words);
  };
  const begin = async (pet: Pet) => {
    if (!pet.food) return;
    // A tap on a bowl that is still full may be a mistake.
    const isMeant =
      isLow(pet.food) ||
      (await chooseOption({
        title: t('pets.food.newBagOf', { name: pet.name }),
        message: t('pets.food.stillFull', { days: inDays(pet) }),
        icon: 'nutrition-outline',
        options: [{ label: t('pets.food.open'), tone: 'primary', value: true }],
      }));
    if (!isMeant) return;
    const until = dayOf(runOutISO({ ...pet.food, openedISO: new Date().toISOString() }))!;
    const note = t('pets.food.begun', { name: pet.name, day: dateWords(until) });
    withUndo(app, note, () => openNewBag(app, pet.id));
  };
  return (
    <>
      <Heading>{heading()}</Heading>
      <View style={styles.bowls}>
        {fed.map((pet) => (
          <ScalePressable
            key={pet.id}
            accessibilityLabel={`${pet.name}: ${inDays(pet)}. ${t('pets.food.newBagOf', { name: pet.name })}`}
            haptic={8}
            onPress={() => void begin(pet)}
            style={styles.bowl}
          >
            <Svg width={92} height={66} viewBox="-58 -36 116 82" aria-hidden>
              <Bowl
                full={fullness(left(pet))}
                species={pet.species}
                color={fill}
                foot={mix(fill, '#12262B', 0.35)}
              />
            </Svg>
            {fed.length > 1 && (
              <Words as="bodySmall" center lines={1}>
                {pet.name}
              </Words>
            )}
            <Words
              as="h3"
              center
              tone={isLow(pet.food!) ? 'danger' : undefined}
              color={isLow(pet.food!) ? undefined : text}
            >
              {inDays(pet)}
            </Words>
            {isLow(pet.food!) && (
              <Words as="caption" color={ink}>
                {t('pets.food.newBag')}
              </Words>
            )}
          </ScalePressable>
        ))}
      </View>
    </>
  );
}

/** The needs that come after those on the collars. */
function After({ pets, needs }: { pets: readonly Pet[]; needs: readonly PetNeed[] }) {
  const today = useToday();
  if (!needs.length) return null;
  return (
    <>
      <Heading>{t('pets.after')}</Heading>
      <Panel>
        {needs.map(({ key, petId, name, day }) => {
          const pet = pets.find(({ id }) => id === petId)!;
          return (
            <Thing
              key={key}
              leading={<PetSign species={pet.species} />}
              title={name}
              note={`${pet.name}, ${dayWord(day, today)}`}
              onPress={() => navigate('PetDetail', { petId })}
            />
          );
        })}
      </Panel>
    </>
  );
}

function useSubtitle(all: readonly PetNeed[]): string {
  const today = useToday();
  const left = all.filter(({ day }) => day === today);
  if (!left.length) return t('pets.todayFree');
  return left.length === 1 && left[0]!.kind === 'dose'
    ? t('pets.todayDose')
    : t('pets.today', { count: left.length });
}

/** All pets, and what they need next. */
export function PetsScreen({ embedded = false }: ScreenProps<'Pets'>) {
  const { pets } = useApp();
  const isRead = useLoaded('pets');
  const { modules } = useColors();
  const { needs, all } = useNeeds();
  const [isAdding, setAdding] = useState(false);
  const subtitle = useSubtitle(all);
  const next = (pet: Pet) => nextNeeds(needs.get(pet.id) ?? [], 1)[0];
  const shown = new Set(pets.map((pet) => next(pet)?.key));
  // A medication is only listed once, although it is due every day.
  const after = all.filter(({ key, kind }) => !shown.has(key) && kind !== 'dose').slice(0, MOST_AFTER);
  const open = async (route: 'PetFood' | 'PetAppointment') => {
    const pet = await whichOf(pets);
    if (pet) navigate(route, { petId: pet.id });
  };
  const add = () => setAdding(true);
  const sheet = <PetSheet visible={isAdding} onClose={() => setAdding(false)} />;

  if (embedded) {
    return (
      <Screen embedded section="hogar" accent={modules.cleaning.from}>
        {pets.length > 0 && (
          <Panel>
            {pets.map((pet) => (
              <Thing
                key={pet.id}
                leading={<PetSign species={pet.species} />}
                title={pet.name}
                note={petLine(pet)}
                trailing={
                  <Words as="bodySmall" tone="secondary">
                    {next(pet)?.word ?? ''}
                  </Words>
                }
                onPress={() => navigate('PetDetail', { petId: pet.id })}
              />
            ))}
          </Panel>
        )}
        <Food pets={pets} />
        <View style={styles.center}>
          <PrimaryButton variant="secondary" leadingIcon="add" title={t('pets.add')} onPress={add} />
        </View>
        {sheet}
      </Screen>
    );
  }

  return (
    <Screen
      section="hogar"
      accent={modules.cleaning.from}
      title={t('pets.title')}
      subtitle={isRead && pets.length ? subtitle : undefined}
      right={<RoundButton icon="add" label={t('pets.add')} onPress={add} />}
    >
      {isRead && !pets.length && (
        <Hill
          crest={
            <OverHill
              pets={[{ id: 'den', species: 'other', x: 206, size: 1.1, isEmpty: true }]}
              above={150}
            />
          }
        >
          <Words as="displayMedium" role="heading" aria-level={2}>
            {t('pets.empty.title')}
          </Words>
          <Words>{t('pets.empty.body')}</Words>
          <View style={styles.buttons}>
            <PrimaryButton tone="white" leadingIcon="add" title={t('pets.empty.action')} onPress={add} />
          </View>
        </Hill>
      )}
      {pets.length > 0 && (
        <>
          <Hill crest={<Row pets={pets} next={next} />}>
            <View style={styles.buttons}>
              <PrimaryButton
                tone="white"
                leadingIcon="nutrition-outline"
                title={t('pets.canEat')}
                onPress={() => open('PetFood')}
                style={styles.grow}
              />
              <PrimaryButton
                variant="secondary"
                title={t('pets.vet')}
                onPress={() => open('PetAppointment')}
                style={styles.grow}
              />
            </View>
          </Hill>
          <DosesToday pets={pets} />
          <Food pets={pets} />
          <After pets={pets} needs={after} />
          <Panel plain>
            <Thing
              icon="medkit"
              title={t('pets.vets.title')}
              note={t('pets.vets.why')}
              onPress={() => navigate('PetVets')}
            />
          </Panel>
          <ModuleHistory module="pets" />
        </>
      )}
      {sheet}
    </Screen>
  );
}

const styles = StyleSheet.create({
  row: { flexGrow: 0 },
  columns: { flexDirection: 'row', marginTop: -1, paddingBottom: 8 },
  column: { flex: 1, alignItems: 'center' },
  name: { marginTop: 6 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 6 },
  grow: { flexGrow: 1 },
  bowls: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-around', rowGap: 12 },
  bowl: { alignItems: 'center', minWidth: 110 },
  center: { alignItems: 'center' },
});
