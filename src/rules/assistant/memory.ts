import { isRecord, readText, textOr } from '#/core/read';
import { rank } from '#/core/stats';
import type { BrainMemory } from './record';

// What the assistant has learned of its user's answers: which proposals to leave out, and what to tell the AI.

export type AcceptanceStats = { total: number; accepted: number; rate: number };

/** How proposals were taken: those of one tool or rule, or all. */
export function acceptanceStats({ acceptedActions }: BrainMemory, id?: string): AcceptanceStats {
  const outcomes = id ? acceptedActions.filter(({ toolId }) => toolId === id) : acceptedActions;
  const total = outcomes.length;
  const accepted = outcomes.filter((outcome) => outcome.accepted).length;
  return { total, accepted, rate: total ? accepted / total : 0 };
}

/** So many answers, of which hardly any was a yes, are a no. */
const ENOUGH_ANSWERS = 3;
const HARDLY_ANY = 0.25;

/** Whether the user doesn't want to hear of this tool or rule any more. */
export function shouldSuppress(id: string, memory: BrainMemory): boolean {
  const { total, rate } = acceptanceStats(memory, id);
  return memory.dismissedRules.includes(id) || (total >= ENOUGH_ANSWERS && rate <= HARDLY_ANY);
}

/** What the app keeps for itself begins like this; it tells nothing about the user. */
const isOwn = (key: string) => key.startsWith('_');

function cut(text: string, most: number): string {
  const whole = text.trim();
  if (whole.length <= most) return whole;
  const piece = whole.slice(0, most);
  const blank = piece.lastIndexOf(' ');
  return `${(blank > most * 0.6 ? piece.slice(0, blank) : piece).trimEnd()}…`;
}

const written = (value: unknown): string =>
  typeof value === 'object' ? JSON.stringify(value) : String(value);

/** All of it in a few lines for the AI; empty while nothing is known. */
export function summarizeMemory(memory: BrainMemory): string {
  const { prefs, rules, acceptedActions, dismissedRules } = memory;
  const ids = [...new Set(acceptedActions.map(({ toolId }) => toolId).filter(Boolean))];
  const stats = ids.map((id) => ({ id, ...acceptanceStats(memory, id) }));
  const refused = ({ total, accepted }: AcceptanceStats) => total - accepted;
  const line = (name: string, parts: readonly string[], mark = ', ') =>
    parts.length ? [`${name}: ${parts.join(mark)}`] : [];
  const names = (list: readonly { id: string }[]) => list.slice(0, 5).map(({ id }) => id);
  return [
    ...line(
      'Preferences',
      Object.entries(prefs)
        .filter(([key, value]) => key && !isOwn(key) && value !== null && value !== undefined && value !== '')
        .slice(0, 8)
        .map(([key, value]) => `${key}: ${cut(written(value), 60)}`),
      '; ',
    ),
    ...line(
      'User rules',
      rules
        .map((rule) => textOr(isRecord(rule) ? rule.text : rule))
        .filter((rule) => readText(rule))
        .slice(0, 6)
        .map((rule) => cut(rule, 80)),
      '; ',
    ),
    ...line(
      'Usually accepts',
      names(
        rank(
          stats.filter((one) => one.accepted > refused(one)),
          ({ accepted }) => accepted,
        ),
      ),
    ),
    ...line(
      'Often dismisses',
      names(
        rank(
          stats.filter((one) => refused(one) > 0 && refused(one) >= one.accepted),
          refused,
        ),
      ),
    ),
    ...line('Suppressed nudges', dismissedRules.filter(Boolean).slice(0, 8)),
  ].join('\n');
}
