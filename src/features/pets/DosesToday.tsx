/*
 * Lists the doses due today for the given pets, across their active medications, in order of time.
 * The care day is worked out once and used both for reading and for setting a tick, so the two
 * can't refer to different days.
 */
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { formatTime } from '#/i18n/time';
import { careDay } from '#/rules/habits/selfCare';
import { doseText, isGiven } from '#/rules/pets/medication';
import type { Pet } from '#/rules/pets/record';
import { tickPetDose } from '#/state/actions/pets';
import { useApp } from '#/state/app';
import { Tick } from '#/ui/choices/Tick';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { useNow } from '#/ui/useNow';

/** The doses of the day, each with a tick: two at home mustn't both give it. */
export function DosesToday({ pets }: { pets: readonly Pet[] }) {
  const app = useApp();
  // Whoever gives the evening's dose after midnight ticks that one.
  const day = careDay(useNow());
  // A medication with two times gives two rows. One whose pet isn't among `pets` gives none. Times
  // are sorted as text, which suits hours with a leading zero: '08:00' comes before '20:00', but
  // '8:00' would come after it.
  const doses = app.petMeds
    .filter(({ active }) => active)
    .flatMap((med) => {
      const pet = pets.find(({ id }) => id === med.petId);
      return pet ? med.times.map((time) => ({ med, pet, time })) : [];
    })
    .sort((a, b) => a.time.localeCompare(b.time));
  if (!doses.length) return null;
  return (
    <>
      <Heading>{t('pets.meds.today')}</Heading>
      <Panel>
        {doses.map(({ med, pet, time }) => {
          // Done is judged per medication, day and time, so the morning's tick leaves the
          // evening's dose open.
          const isDone = isGiven(med, day, time);
          const tick = () => tickPetDose(app, med.id, day, time);
          const at = formatTime(time);
          return (
            <Thing
              key={`${med.id} ${time}`}
              leading={<Tick done={isDone} label={`${med.name}, ${at}`} onPress={tick} />}
              done={isDone}
              title={med.name}
              note={facts(pets.length > 1 && pet.name, doseText(med), at)}
            />
          );
        })}
      </Panel>
    </>
  );
}
