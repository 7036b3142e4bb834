import { recordId } from '#/core/ids';
import { MAINTENANCE_TYPES } from '#/data/vehicles/services';
import { dayName } from '#/i18n/dayName';
import { fmtMoney } from '#/i18n/money';
import { inBoth } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { addMaintenance, updateVehicle } from '../actions/vehicles';
import type { AppState } from '../running';
import { type Asked, done, ownerOf, type WriteTool } from './tool';

const vehicleOf = (asked: Asked, app: AppState, why: string) =>
  ownerOf(app.vehicles, asked.text('vehicleId'), ({ name }) => name, { why, unknown: 'vehicle not found' });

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
    params: { type: SERVICES, vehicleId: 'string', odo: 'number', cost: 'money', shop: 'string' },
    plan(asked, app) {
      const type = asked.need('type', 'maintenance type required');
      const vehicle = vehicleOf(asked, app, 'no vehicle to log to');
      const cost = asked.money('cost');
      return {
        say: `${serviceName(type)} · ${vehicle.name}${cost ? ` · ${fmtMoney(cost, app.budget.currency)}` : ''}`,
        run() {
          const id = recordId('mnt');
          addMaintenance(app, vehicle.id, {
            id,
            type,
            dateISO: new Date().toISOString(),
            odo: asked.number('odo'),
            cost,
            shop: asked.text('shop'),
            notes: '',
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
    params: { kind: 'string', vehicleId: 'string', dueDate: 'date', note: 'string' },
    plan(asked, app) {
      const kind = asked.need('kind', 'reminder kind required');
      const vehicle = vehicleOf(asked, app, 'no vehicle for reminder');
      const due = asked.dayOrNone('dueDate');
      return {
        say: `${serviceName(kind)} · ${vehicle.name}${due ? ` · ${dayName(due)}` : ''}`,
        run() {
          const id = recordId('rem');
          const reminder = { id, kind, dueISO: due, dueOdo: null, note: asked.text('note'), source: 'coach' };
          const known = app.vehicles.find((one) => one.id === vehicle.id)?.reminders ?? [];
          updateVehicle(app, vehicle.id, { reminders: [...known, reminder] });
          const service = inBoth(() => serviceName(kind));
          return done(`Recordatorio "${service.es}" creado`, `Reminder "${service.en}" created`, id);
        },
      };
    },
  },
};
