/*
 * Draws two folding sections for a dog or cat: care that is due, and facts about its age. The care
 * section joins two sources of vaccinations, the needs passed in and those computed from the age,
 * and drops the ones named in both. Below them come the care items for the age, with the later
 * ones hidden until asked for. Both sections draw nothing for other species, and both recompute
 * when the day changes.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CARE_CADENCES, PET_CARE } from '#/data/pets/care';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import {
  careDueLabel,
  dogSizeOf,
  dueCareItems,
  humanAge,
  lifeStageOf,
  petYearsOf,
  pickFacts,
} from '#/rules/pets/age';
import type { PetNeed } from '#/rules/pets/next';
import type { Pet } from '#/rules/pets/record';
import { dueVaccines } from '#/rules/pets/vaccines';
import { dayWord } from '#/rules/pets/words';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Fold } from '#/ui/surfaces/Fold';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

/** The next vaccinations and treatments, and other needs of a dog or cat at its age. */
export function PetCare({ pet, needs }: { pet: Pet; needs: readonly PetNeed[] }) {
  const { pets, agenda } = useApp();
  const today = useToday();
  // Holds a single key, so opening one item closes the one that was open.
  const [opened, setOpened] = useState<string | null>(null);
  const [isWhole, setWhole] = useState(false);
  const care = useMemo(() => dueCareItems(pet, today), [pet, today]);
  const vaccines = useMemo(
    () => dueVaccines(pet, today, { pets, agenda }).filter(({ status }) => status !== 'fine'),
    [pet, pets, agenda, today],
  );
  // Must stay below the hooks: React needs the same hooks in the same order on each render, even
  // if the species is changed to or from 'other'.
  if (pet.species === 'other') return null;

  const doses = needs.filter(({ kind }) => kind === 'vaccine' || kind === 'deworm');
  // Takes the first dose as the next one, so `needs` has to arrive sorted by day.
  const day = doses[0]?.day;
  // The note on the fold counts the doses that share this first day. With two doses on the 5th and
  // one on the 20th, it names 2 and the 5th. Without doses `day` is undefined and there is no
  // note.
  const next = doses.filter((dose) => dose.day === day);
  // Items that are merely upcoming are held back; with 6 items of which 4 are upcoming, 2 are
  // shown and `hidden` is 4. Once `isWhole` is set, `hidden` becomes 0 and the row that reveals
  // them disappears.
  const shown = care.filter(({ status }) => isWhole || status !== 'upcoming');
  const hidden = care.length - shown.length;
  // Vaccinations are also computed from the age, where they stay due for longer. Those listed above are left out.
  const named = new Set(doses.map(({ name }) => name));
  // Compared by the text in the current language, because a dose carries its name as finished text
  // and not a key. A name that is worded differently in the two sources would be listed twice.
  const asked = vaccines.filter(({ name }) => !named.has(pickText(name)));
  return (
    <Fold
      title={t('pets.detail.care')}
      note={day && t('pets.detail.doses', { count: next.length, day: dayWord(day, today) })}
    >
      {doses.length + asked.length > 0 && (
        <Panel plain>
          {doses.slice(0, 4).map((dose) => (
            <Thing
              key={dose.key}
              icon={dose.kind === 'vaccine' ? 'medkit-outline' : 'bug-outline'}
              title={dose.name}
              note={dayWord(dose.day, today)}
            />
          ))}
          {asked.map(({ key, name, when }) => (
            <Thing key={key} icon="medkit-outline" title={pickText(name)} note={when} />
          ))}
        </Panel>
      )}
      <Heading>{t('pets.care.forAge')}</Heading>
      {!pet.birthdateISO && <Words style={styles.column}>{t('pets.care.noBirthday')}</Words>}
      {shown.length > 0 && (
        <Panel plain>
          {shown.map((item) => {
            // Tapping the open item sets null and so closes it again.
            const isOpen = opened === item.key;
            const cadence = pickText(CARE_CADENCES[item.cadence]);
            return (
              <Thing
                key={item.key}
                icon={item.icon}
                title={pickText(item.title)}
                note={`${careDueLabel(item)} · ${cadence}`}
                expanded={isOpen}
                trailing={null}
                onPress={() => setOpened(isOpen ? null : item.key)}
              >
                {isOpen && <Words as="bodySmall">{pickText(item.desc)}</Words>}
              </Thing>
            );
          })}
          {hidden > 0 && (
            <Thing title={t('pets.care.later', { count: hidden })} onPress={() => setWhole(true)} />
          )}
        </Panel>
      )}
      <Words as="caption" tone="secondary" style={styles.column}>
        {pickText(PET_CARE[pet.species].disclaimer)}
      </Words>
    </Fold>
  );
}

/**
 * Ages of the animal in years, each shown with its human equivalent, even if the pet's own
 * birthday is unknown.
 */
const COMPARED = [3, 7, 12];

/** The pet's age in human years, and a different fact every day. */
export function PetFacts({ pet }: { pet: Pet }) {
  const today = useToday();
  // The day is part of the dependencies, so the facts are picked again when it changes and stay
  // the same in between.
  const facts = useMemo(() => pickFacts(pet, { count: 4, today }), [pet, today]);
  if (pet.species === 'other') return null;
  // Can be null, in which case the lines about the pet's own age and size are left out.
  const years = petYearsOf(pet, today);
  const size = dogSizeOf(pet);
  const stage = lifeStageOf(pet.species, years);
  // Rounded and never below 1, so a very young animal isn't said to be 0: 0.3 rounds to 0 and
  // becomes 1, while 14.6 becomes 15. It serves the pet's own age as well as the compared ones, so
  // both use the same size.
  const age = (at: number) => Math.max(1, Math.round(humanAge(pet.species, at, size)));
  return (
    <Fold title={t('pets.detail.facts', { name: pet.name })} note={stage ? pickText(stage.name) : undefined}>
      <View style={[styles.column, styles.facts]}>
        {years !== null && <Words as="h4">{t('pets.facts.human', { count: age(years) })}</Words>}
        {stage && <Words>{pickText(stage.desc)}</Words>}
        {size && years !== null && (
          <Words tone="secondary">{t('pets.facts.size', { size: t(`pets.facts.${size}`) })}</Words>
        )}
        {facts.map(({ emoji, es, en }) => (
          <Words
            key={es}
            accessibilityLabel={pickText({ es, en })}
          >{`${emoji} ${pickText({ es, en })}`}</Words>
        ))}
      </View>
      <Heading>{t('pets.facts.compare')}</Heading>
      <View style={styles.ages}>
        {COMPARED.map((at) => (
          <View key={at} accessible style={styles.age}>
            <Words tone="secondary">{t('pets.facts.years', { count: at })}</Words>
            <Words as="numericLarge">{`≈ ${age(at)}`}</Words>
          </View>
        ))}
      </View>
    </Fold>
  );
}

const styles = StyleSheet.create({
  column: { paddingHorizontal: spacing.cardPad },
  facts: { gap: spacing.sm },
  ages: { flexDirection: 'row', paddingHorizontal: spacing.cardPad },
  age: { flex: 1 },
});
