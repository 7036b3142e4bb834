import { clockText, type DayKey, dayKey, minuteOfDay } from '#/core/days';
import { withLast, withoutId, withPatch } from '#/core/lists';
import { capitalise, facts } from '#/core/text';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { changesOf, type MedicationEdit, notedMedication } from '#/rules/health/medicationEdit';
import { isTaken, takenKey, withDose } from '#/rules/health/medicationTaken';
import { frequencyText } from '#/rules/health/medicationWords';
import { slots } from '../slots';
import type { Live } from '../store';
import { forgetAdded, logActivity, noteTick } from './activity';
import { askAboutNoted } from './noted';

/** The dose of a clock time, "HH:MM". */
export function toggleDose(app: Live, medId: string, time: string, day: DayKey = dayKey()): void {
  const med = app.meds.find((known) => known.id === medId);
  if (!med) return;
  const taken = !isTaken(med, day, time);
  app.setMeds((meds) =>
    withPatch(meds, medId, (latest) => withDose(latest, day, time, !isTaken(latest, day, time), dayKey())),
  );
  // A notice that goes on asking for a dose that was taken would have somebody take it twice.
  // Yesterday's tick leaves today's notice: it takes one away only while today's hasn't come.
  const isShown = day >= dayKey() || time > clockText(minuteOfDay(new Date()));
  if (taken && isShown) slots.dismissNotices?.((notice) => notice.medId === medId && notice.time === time);
  const title = med.name || { es: 'Medicina', en: 'Medicine' };
  noteTick(app, taken, takenKey(medId, day, time), () => ({
    module: 'meds',
    kind: 'meds.dose.taken',
    title,
    subtitle: facts(fmtTime(time), med.dose),
    ref: medId,
    day,
  }));
}

/**
 * Adds a medication, or writes the edited fields into the latest version of the one with this id. Its ticks and other
 * fields stay. Its reminders follow the record by themselves.
 */
export function saveMedication(app: Live, id: string, edit: MedicationEdit): void {
  const now = new Date();
  if (app.meds.some((known) => known.id === id)) {
    app.setMeds((meds) => withPatch(meds, id, (med) => changesOf(med, edit, now)));
    return;
  }
  const added = notedMedication(id, edit, now);
  if (!added) return;
  app.setMeds((meds) => withLast(meds, added));
  const { name, dose, category } = added;
  askAboutNoted(app, name);
  logActivity(app, () => {
    const often = frequencyText(added);
    return {
      module: 'meds',
      kind: 'meds.add',
      title: name,
      subtitle: capitalise(facts(dose, often)),
      detail: {
        [t('meds.field.name')]: name,
        ...(dose && { [t('meds.field.dose')]: dose }),
        [t('meds.field.frequency')]: often,
        [t('meds.field.category')]: t(`meds.category.${category}`),
      },
      ref: id,
      source: 'user',
    };
  });
}

export function removeMedication(app: Live, id: string): void {
  app.setMeds((meds) => withoutId(meds, id));
  forgetAdded(app, id);
}
