import { addDays, at, clockText, dayKey, minuteOfDay, readClock, readDate } from '#/core/days';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { fmtHM, fmtTime } from '#/i18n/time';
import { statusOf } from '#/rules/agenda/day';
import { asFiled } from '#/rules/agenda/filed';
import type { AgendaEvent } from '#/rules/agenda/record';
import { doseText, isGiven } from '#/rules/pets/medication';
import type { Pet, PetAppointment, PetMedication } from '#/rules/pets/record';
import { firstId, type Owner, repeated, withId, withIdList } from './owners';
import type { ReminderRequest } from './registry';

/** An animal can't remember: its doses are as loud as an alarm clock. They end when the pet is removed. */
export const petMedications = (pets: () => readonly Pet[]): Owner<PetMedication> => ({
  wants(med, now) {
    const pet = pets().find(({ id }) => id === med.petId);
    if (!med.active || (med.petId && !pet)) return [];
    return med.times.flatMap((time) => {
      const minutes = readClock(time)!;
      const [hour, minute] = [Math.floor(minutes / 60), minutes % 60];
      const dose = med.dose && ` - ${doseText(med)}`;
      const withFood = med.withFood ? ` (${t('meds.withFood')})` : '';
      const isDone = (next: Date) => isGiven(med, dayKey(next), time);
      return repeated({ hour, minute }, { isDone, now }).map(({ part, ...when }) => ({
        ...when,
        part: part ? `${time} ${part}` : time,
        alarm: true,
        about: med.name,
        request: {
          title: pet ? t('pets.notice.dose', { name: pet.name }) : t('pets.notice.doseOfAll'),
          body: `${med.name}${dose} (${fmtHM(hour, minute)})${withFood}`,
          data: { kind: 'petMed', petMedId: med.id, time, opens: 'Pets' },
        },
      }));
    });
  },
  withIds: (med, scheduled) => withIdList(med, 'notifIds', scheduled),
});

/**
 * At the same time of the day before, there is still time to find the vaccination card; for a visit that was filed later
 * than that, on its evening at eight.
 */
function dayBefore(begins: Date, filedISO: string | null | undefined): Date {
  const eve = addDays(dayKey(begins), -1);
  const usual = at(eve, clockText(minuteOfDay(begins)))!;
  const evening = at(eve, '20:00')!;
  const filed = readDate(filedISO);
  return filed && filed > usual && filed < evening ? evening : usual;
}

/** A visit that was moved, put off, ticked or deleted in the agenda is reminded of as it stands there. */
export const petAppointments = (
  pets: () => readonly Pet[],
  agenda: () => readonly AgendaEvent[],
): Owner<PetAppointment> => ({
  wants(filed) {
    const [visit] = asFiled([filed], agenda());
    const event = agenda().find(({ id }) => id === filed.agendaId);
    if (!visit || (event && statusOf(event) !== 'live')) return [];
    const begins = visit.status === 'confirmed' ? readDate(visit.whenISO) : null;
    const pet = pets().find(({ id }) => id === visit.petId);
    if (!begins || (visit.petId && !pet)) return [];
    const request: ReminderRequest = {
      title: t('pets.notice.vet'),
      body: facts(pet?.name, visit.reason, fmtTime(begins), visit.clinic),
      data: { ref: filed.id, opens: 'Pets' },
    };
    return [{ when: dayBefore(begins, visit.filedISO), request }];
  },
  withIds: (visit, scheduled) => withId(visit, 'notificationId', firstId(scheduled)),
});
