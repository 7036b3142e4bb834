import { clamp } from '#/core/read';
import type { StackRoute } from './routes';

/** What the tab bar's centre button can open at a tap. */
export type FanAction = { key: string; es: string; en: string; icon: string; route: StackRoute };

const action = (key: string, es: string, en: string, icon: string, route: StackRoute): FanAction => ({
  key,
  es,
  en,
  icon,
  route,
});

/** In the order in which they are offered. */
export const FAN_CATALOG: readonly FanAction[] = [
  action('camera', 'Cámara', 'Camera', 'scan', 'SmartCapture'),
  action('travel', 'Viajes', 'Travel', 'airplane', 'Travel'),
  action('coach', 'Coach', 'Coach', 'sparkles', 'DailyCoach'),
  action('log', 'Apunte', 'Quick add', 'add-circle', 'QuickAdd'),
  action('cobros', 'Cobros y pagos', 'Charges & payments', 'receipt', 'RideBilling'),
  action('registros', 'Registros', 'Records', 'book', 'Registros'),
  action('tools', 'Herramientas', 'Tools', 'construct', 'SmartTools'),
  action('agenda', 'Agenda', 'Agenda', 'calendar', 'Agenda'),
  action('budget', 'Dinero', 'Money', 'wallet', 'Budget'),
  action('meals', 'Comidas', 'Meals', 'restaurant', 'Meals'),
  action('foodscan', 'Calidad comida', 'Food quality', 'nutrition', 'FoodScanner'),
  action('water', 'Agua', 'Water', 'water', 'Water'),
  action('habits', 'Hábitos', 'Habits', 'repeat', 'Habits'),
  action('notes', 'Notas', 'Notes', 'document-text', 'Notes'),
  action('reminders', 'Recordatorios', 'Reminders', 'notifications', 'Reminders'),
  action('recorder', 'Grabadora', 'Recorder', 'mic', 'Recorder'),
  action('documents', 'Documentos', 'Documents', 'document-text', 'Documents'),
  action('services', 'Servicios', 'Services', 'briefcase', 'Services'),
];

export const DEFAULT_FAN_SLOTS: readonly string[] = ['camera', 'travel', 'coach', 'log', 'cobros', 'tools'];
export const FAN_MIN = 4;
export const FAN_MAX = 6;

export const fanByKey = (key: unknown): FanAction | null =>
  FAN_CATALOG.find((entry) => entry.key === key) ?? null;

type IsVisible = (route: string) => boolean;

/**
 * Turns whatever was stored into the keys of the fan. Actions of hidden modules keep their place and don't count
 * towards the six. Where too few are visible, the defaults and then the catalogue fill up.
 */
export function sanitizeFanSlots(value: unknown, isVisible: IsVisible = () => true): string[] {
  const chosen = Array.isArray(value) && value.length > 0 ? value : null;
  const slots: string[] = [];
  let seen = 0;
  const take = (key: unknown) => {
    const entry = fanByKey(key);
    if (!entry || slots.includes(entry.key)) return;
    const shows = isVisible(entry.route);
    if (shows && seen === FAN_MAX) return;
    if (shows) seen += 1;
    else if (!chosen) return;
    slots.push(entry.key);
  };

  for (const key of chosen ?? DEFAULT_FAN_SLOTS) take(key);
  const least = chosen ? FAN_MIN : FAN_MAX;
  for (const key of [...DEFAULT_FAN_SLOTS, ...FAN_CATALOG.map((entry) => entry.key)]) {
    if (seen < least && isVisible(fanByKey(key)?.route ?? '')) take(key);
  }
  return slots;
}

/** The actions that the fan shows, from left to right. */
export const fanActions = (value: unknown, isVisible: IsVisible): FanAction[] =>
  sanitizeFanSlots(value, isVisible)
    .map(fanByKey)
    .filter((entry) => entry !== null)
    .filter((entry) => isVisible(entry.route));

/** Half the width of the window for which the hill is drawn. */
const HALF = 206;
/** Room for half a name beside the outermost icon. */
const NAME = 48;

/** The places on the right half of the hill, seen from the button's centre, from the highest to the lowest. */
const PLACES: Record<number, readonly (readonly [dx: number, dy: number])[]> = {
  4: [
    [56, -220],
    [140, -110],
  ],
  5: [
    [0, -262],
    [122, -184],
    [146, -88],
  ],
  6: [
    [48, -250],
    [122, -184],
    [146, -88],
  ],
};

export type FanPlace = {
  dx: number;
  dy: number;
  /** How wide a name may be here without reaching the next one, or the edge. */
  room: number;
};

/**
 * Where the actions stand on the hill, from left to right. In a narrow window the sides come in, and the highest go up
 * out of their way.
 */
export function fanPositions(count: number, width = 2 * HALF): FanPlace[] {
  const half = Math.min(width / 2, HALF);
  const right = PLACES[clamp(count, FAN_MIN, FAN_MAX)]!.map(([wanted, dy], at): FanPlace => {
    const dx = Math.min(wanted, half - NAME);
    const isTop = at === 0;
    return {
      dx,
      dy: isTop && half < HALF - 30 ? dy - 12 : dy,
      room: 2 * (isTop && dx > 0 ? dx : half - dx) - 4,
    };
  });
  const left = right.filter(({ dx }) => dx > 0).map((place) => ({ ...place, dx: -place.dx }));
  return [...left.reverse(), ...right];
}
