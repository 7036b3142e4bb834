import { dayKey } from '#/core/days';
import { recordId } from '#/core/ids';
import { round, textOr } from '#/core/read';
import { facts } from '#/core/text';
import { MAINTENANCE_TYPES } from '#/data/vehicles/services';
import { dayName } from '#/i18n/dayName';
import { figure } from '#/i18n/figure';
import { fmtMoney } from '#/i18n/money';
import { inBoth, pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { roadUnit } from '#/i18n/units';
import type { Vehicle } from '#/rules/vehicles/record';
import { addMaintenance, updateVehicle } from '../actions/vehicles';
import type { AppState } from '../running';
import { type Asked, dayPast, done, otherDay, refuse, type WriteTool } from './tool';
import { toldApart } from './which';

/** A family may have two of the same model. */
const vehicleNames = ({ vehicles }: AppState) =>
  toldApart(
    vehicles,
    ({ name }) => name,
    ({ plate, year, odometer }) =>
      plate || (odometer ? `${figure(odometer.value, 0)} ${odometer.unit}` : textOr(year)),
  );

const vehicleOf = (asked: Asked, app: AppState, why: string) =>
  app.vehicles.length
    ? asked.ownerOf(app.vehicles, ({ name }) => name, {
        id: 'vehicleId',
        why,
        unknown: 'vehicle not found',
        fullName: vehicleNames(app),
      })
    : refuse(why, pick('Aún no tienes ningún vehículo en la app.', 'There’s no vehicle in the app yet.'));

/** A distance in the unit of the vehicle: what its dashboard shows. */
function readingTold(asked: Asked, app: AppState, vehicle: Vehicle) {
  const unit = vehicle.odometer?.unit ?? roadUnit(app.profile?.units);
  const odo = asked.number('odo', unit);
  return { odo: odo && round(odo), reading: odo ? `${figure(odo, 0)} ${unit}` : '', unit };
}

const serviceName = (type: string): string => {
  const known = MAINTENANCE_TYPES.find(({ key }) => key === type);
  return known ? t(known.labelKey) : type;
};

/** The AI has to use these keys: only under its own key does an oil change tell when the next one is due. */
const SERVICES = `enum:${MAINTENANCE_TYPES.map(({ key }) => key)
  .filter((key) => key !== 'other')
  .join('|')}` as const;

export const vehicles: Record<string, WriteTool> = {
  'garage.logMaintenance': {
    module: 'vehicles',
    name: { es: 'Anotar un servicio del vehículo', en: 'Log a vehicle service' },
    params: {
      type: SERVICES,
      vehicleId: 'string',
      date: 'date',
      odo: 'number on the odometer',
      cost: 'money',
      shop: 'string',
      notes: 'string',
    },
    plan(asked, app) {
      const type = asked.need('type', 'maintenance type required');
      const vehicle = vehicleOf(asked, app, 'no vehicle to log to');
      const day = dayPast(asked);
      const { odo, reading } = readingTold(asked, app, vehicle);
      const cost = asked.money('cost');
      const [shop, notes] = [asked.text('shop'), asked.text('notes')];
      return {
        say:
          facts(
            serviceName(type),
            vehicleNames(app)(vehicle),
            reading,
            cost !== null && fmtMoney(cost, app.budget.currency),
            shop,
            notes,
          ) + otherDay(day),
        run() {
          const id = recordId('mnt');
          addMaintenance(app, vehicle.id, {
            id,
            type,
            dateISO: day === dayKey() ? new Date().toISOString() : day,
            odo,
            cost,
            shop,
            notes,
            source: 'coach',
          });
          const service = inBoth(() => serviceName(type));
          return done(`Mantenimiento "${service.es}" anotado`, `Maintenance "${service.en}" logged`, id);
        },
      };
    },
  },
  'garage.addReminder': {
    module: 'vehicles',
    name: { es: 'Crear un recordatorio del vehículo', en: 'Create a vehicle reminder' },
    params: {
      kind: 'string',
      vehicleId: 'string',
      dueDate: 'date',
      odo: 'number on the odometer at which it is due',
      note: 'string',
    },
    plan(asked, app) {
      const kind = asked.need('kind', 'reminder kind required');
      const vehicle = vehicleOf(asked, app, 'no vehicle for reminder');
      const due = asked.dayOrNone('dueDate');
      const { odo, reading, unit } = readingTold(asked, app, vehicle);
      const note = asked.text('note');
      if (!due && !odo)
        refuse(
          'a date or a reading of the odometer is required',
          pick(
            `¿Para qué día, o a ${unit === 'mi' ? 'cuántas millas' : 'cuántos kilómetros'}?`,
            `On which day, or at how many ${unit === 'mi' ? 'miles' : 'kilometres'}?`,
          ),
        );
      return {
        say: facts(
          serviceName(kind),
          vehicleNames(app)(vehicle),
          due && dayName(due),
          reading && pick(`a los ${reading}`, `at ${reading}`),
          note,
        ),
        run() {
          const id = recordId('rem');
          const reminder = { id, kind, dueISO: due, dueOdo: odo, note, source: 'coach' };
          const known = app.vehicles.find((one) => one.id === vehicle.id)?.reminders ?? [];
          updateVehicle(app, vehicle.id, { reminders: [...known, reminder] });
          const service = inBoth(() => serviceName(kind));
          return done(`Recordatorio "${service.es}" creado`, `Reminder "${service.en}" created`, id);
        },
      };
    },
  },
};
