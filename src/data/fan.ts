import { clamp, round } from '#/core/read';
import type { StackRoute } from './routes';

/** What the tab bar's centre button can open at a tap. */
export type FanAction = {
  key: string;
  es: string;
  en: string;
  color: string;
  icon: string;
  route: StackRoute;
};

const action = (
  key: string,
  es: string,
  en: string,
  color: string,
  icon: string,
  route: StackRoute,
): FanAction => ({ key, es, en, color, icon, route });

/** In the order in which they are offered. */
export const FAN_CATALOG: readonly FanAction[] = [
  action('camera', 'Cámara', 'Camera', '#7C3AED', 'scan', 'SmartCapture'),
  action('travel', 'Viajes', 'Travel', '#2563EB', 'airplane', 'Travel'),
  action('coach', 'Coach', 'Coach', '#C026D3', 'sparkles', 'DailyCoach'),
  action('log', 'Apunte', 'Quick add', '#CA8A04', 'add-circle', 'QuickAdd'),
  action('cobros', 'Cobros y pagos', 'Charges & payments', '#059669', 'receipt', 'RideBilling'),
  action('registros', 'Registros', 'Records', '#B45309', 'book', 'Registros'),
  action('tools', 'Herramientas', 'Tools', '#4F46E5', 'construct', 'SmartTools'),
  action('agenda', 'Agenda', 'Agenda', '#0EA5E9', 'calendar', 'Agenda'),
  action('budget', 'Dinero', 'Money', '#059669', 'wallet', 'Budget'),
  action('meals', 'Comidas', 'Meals', '#EA580C', 'restaurant', 'Meals'),
  action('foodscan', 'Calidad comida', 'Food quality', '#16A34A', 'nutrition', 'FoodScanner'),
  action('water', 'Agua', 'Water', '#0891B2', 'water', 'Water'),
  action('habits', 'Hábitos', 'Habits', '#DB2777', 'repeat', 'Habits'),
  action('notes', 'Notas', 'Notes', '#6366F1', 'document-text', 'Notes'),
  action('reminders', 'Recordatorios', 'Reminders', '#D97706', 'notifications', 'Reminders'),
  action('recorder', 'Grabadora', 'Recorder', '#9333EA', 'mic', 'Recorder'),
  action('documents', 'Documentos', 'Documents', '#475569', 'document-text', 'Documents'),
  action('services', 'Servicios', 'Services', '#DC2626', 'briefcase', 'Services'),
];

export const DEFAULT_FAN_SLOTS: readonly string[] = ['camera', 'travel', 'coach', 'log', 'cobros', 'tools'];
export const FAN_MIN = 4;
export const FAN_MAX = 6;

export const fanByKey = (key: unknown): FanAction | null =>
  FAN_CATALOG.find((entry) => entry.key === key) ?? null;

type IsVisible = (route: string) => boolean;

/**
 * The keys of the fan in their order, of whatever was stored. What belongs to a hidden module keeps its place and
 * takes none of the six; where too few can be seen, the defaults and then the catalogue fill up.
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

const SPREAD_DEGREES = 112;
const RADIUS = 172;

/** Where each action lies, seen from the button's centre: an arc above it, from left to right. */
export function fanPositions(count: number): { dx: number; dy: number }[] {
  const places = clamp(count, FAN_MIN, FAN_MAX);
  return Array.from({ length: places }, (_, at) => {
    const angle = ((-90 - SPREAD_DEGREES / 2 + (SPREAD_DEGREES / (places - 1)) * at) * Math.PI) / 180;
    return { dx: round(RADIUS * Math.cos(angle)), dy: round(RADIUS * Math.sin(angle)) };
  });
}
