import { dayKey } from '#/core/days';
import { readText } from '#/core/read';
import { pick } from '#/i18n/pick';
import { writeDate } from '#/i18n/time';
import { asData } from './ask';

/** One long text must not push the other facts out of the prompt. */
const LONGEST = 6000;

/** The sentence that `say` makes of a value; null where the value is missing, empty or 0. */
export function told(value: unknown, say: (value: string) => string): string | null {
  const text = Array.isArray(value) ? value.flatMap((one) => readText(one) ?? []).join(', ') : value;
  const said = readText(text, LONGEST);
  return said && said !== '0' ? say(said) : null;
}

/** "Destination: Lisbon." */
export const fact = (label: string, value: unknown): string | null =>
  told(value, (text) => `${label}: ${text.replace(/\.$/, '')}.`);

/** A prompt: first what is known, marked as material, then what is asked for. */
export function askAbout(facts: readonly (string | null)[], request: string): string {
  const known = facts.filter(Boolean).join(' ');
  return known ? `${asData(known, Number.POSITIVE_INFINITY)}\n\n${request}` : request;
}

/** What a model is told on a day on which somebody feels bad, or has a funeral or a treatment. The cause stays here. */
export const ofHardDay = (): string =>
  pick(
    'hoy es un día difícil: acompaña, sin celebrar, sin animar a rendir y sin hablar de metas ni rachas si no te preguntan, y no adivines por qué',
    'today is a hard day: keep them company, no cheering, no push to achieve, no word on goals or streaks unless asked, and no guess at the reason',
  );

/** "2026-06-09 (martes)". Without the weekday, models miscount "on Friday". */
export const todayInWords = (now: Date = new Date()): string =>
  `${dayKey(now)} (${writeDate(now, { weekday: 'long' })})`;
