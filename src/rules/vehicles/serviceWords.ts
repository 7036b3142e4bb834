import { anyWord, fold } from '#/core/text';
import { MAINTENANCE_TYPES, type ServiceKey } from '#/data/vehicles/services';
import type { VehicleReminder } from './record';

// By which words people mean a service. They are looked for in folded texts.

const WORDS: readonly [ServiceKey, RegExp][] = [
  ['inspection', /\b(inspeccion|revision tecnica|verificacion|inspection)\b/],
  ['oil', /\b(aceite|oil)\b/],
  ['tires', /\b(ruedas?|neumaticos?|cubiertas|tires?|tyres?)\b/],
  ['brakes', /\b(frenos?|brakes?)\b/],
  ['filters', /\b(filtros?|filters?)\b/],
  ['battery', /\b(bateria|battery)\b/],
];
const INSURANCE = /\b(seguro|poliza|insurance)\b/;
/** Who has paid a part of an insurance, or called about it, hasn't renewed it. */
const RENEWED = /\b(renovar|renovacion|renew|renewal)\b/;

/** Nothing but a vehicle has these. All other words are also said of a house, a kitchen or a remote control. */
const INSPECTION = /\b(itv|vtv|mot|tecnomecanica)\b/;
export const isSurelyInspection = (words: string): boolean => INSPECTION.test(fold(words));

/** What only leads up to it, or is a small thing done at home: nobody has passed an inspection by asking for a day. */
const NOT_IT = anyWord(
  'pedir|coger|sacar|reservar|llamar|preguntar|buscar|comprar|encargar|presupuesto|mirar|comprobar',
  'revisar|presion|nivel|inflar|hinchar|rellenar|cargar|lavar|book|call|ask|find|buy|order|quote|check',
  'pressure|level|inflate|top up|charge|wash',
);

/** The services that are done with what somebody has planned: "Cambio de aceite y filtros". */
export function servicesIn(words: string): ServiceKey[] {
  const said = fold(words);
  if (NOT_IT.test(said)) return [];
  return [
    ...(INSPECTION.test(said) ? (['inspection'] as const) : []),
    ...(INSURANCE.test(said) && RENEWED.test(said) ? (['insurance'] as const) : []),
    ...WORDS.filter(([, word]) => word.test(said)).map(([service]) => service),
  ];
}

/** The service that the kind of a paper, a reminder or a service stands for. */
export const serviceOfKind = (kind: string): ServiceKey | null =>
  kind === 'itv'
    ? 'inspection'
    : (MAINTENANCE_TYPES.find(({ key }) => key === kind && key !== 'other')?.key ?? null);

/** The service that a reminder is for. "Mirar la presión" is none, though it is about the tyres. */
export function serviceOfReminder({ kind, note }: Pick<VehicleReminder, 'kind' | 'note'>): ServiceKey | null {
  if (note && NOT_IT.test(fold(note))) return null;
  return serviceOfKind(kind) ?? servicesIn(kind)[0] ?? (INSURANCE.test(fold(kind)) ? 'insurance' : null);
}
