import { type DayKey, dayKey } from '#/core/days';
import { withPatch } from '#/core/lists';
import { facts } from '#/core/text';
import { takenKey } from '#/rules/health/medication';
import type { Live } from '../store';
import { noteTick } from './activity';

/** The dose of a clock time, "HH:MM". */
export function toggleDose(app: Live, medId: string, time: string, day: DayKey = dayKey()): void {
  const med = app.meds.find((known) => known.id === medId);
  if (!med) return;
  const key = takenKey(medId, day, time);
  app.setMeds((meds) =>
    withPatch(meds, medId, ({ takenLog }) => {
      const { [key]: taken, ...rest } = takenLog ?? {};
      return { takenLog: taken ? rest : { ...rest, [key]: true } };
    }),
  );
  const title = med.name || { es: 'Medicina', en: 'Medicine' };
  const subtitle = facts(time, med.dose);
  noteTick(app, !med.takenLog[key], key, {
    module: 'meds',
    kind: 'meds.dose.taken',
    title,
    subtitle,
    ref: medId,
  });
}
