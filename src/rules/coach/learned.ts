import { clamp, round } from '#/core/read';
import { fold, hasAnyWord } from '#/core/text';
import { pick } from '#/i18n/pick';
import { detectCrisisRiskSync } from '#/rules/mood/crisis';
import type { CoachJournalEntry } from './record';

// What the coach remembers: sentences in which somebody says who they are, and steps that were agreed on.

export type CoachInsight = { text: string; salience: number };

/** The text, cut with an ellipsis where it is longer. */
export function clip(text: string, most: number): string {
  const whole = text.trim();
  return whole.length <= most ? whole : `${whole.slice(0, most - 1).trimEnd()}…`;
}

const TELLS_OF_ONESELF = [
  'quiero',
  'mi meta',
  'me cuesta',
  'me gusta',
  'no me gusta',
  'soy',
  'siempre',
  'nunca',
  'me siento',
  'odio',
  'amo',
  'prefiero',
  'necesito',
  'no puedo',
  'evito',
  'i want',
  'my goal',
  'i struggle',
  'i like',
  "i don't like",
  'i am',
  "i'm",
  'always',
  'never',
  'i feel',
  'i hate',
  'i love',
  'i prefer',
  'i need',
  "i can't",
  'i avoid',
];
const ALLERGY = /\b(alerg|allerg)/;

const A_STEP = [
  'paso',
  'acción',
  'compromiso',
  'prueba',
  'intenta',
  'empieza',
  'step',
  'action',
  'commit',
  'try',
  'start',
];

/** "I don't", "I don’t" and "I dont" are the same words. */
const joined = (text: string) => text.replace(/['’]/g, '');

const cuesIn = (text: string) =>
  TELLS_OF_ONESELF.filter((cue) => hasAnyWord(joined(text), [joined(cue)])).length +
  Number(ALLERGY.test(fold(text)));

/** The sentences of one exchange that are worth keeping. */
export function sessionInsights({
  kind,
  userText,
  coachText,
}: {
  kind: string;
  userText: string;
  coachText: string;
}): CoachInsight[] {
  const [said, answered] = [userText.trim(), coachText.trim()];
  const found: CoachInsight[] = [];
  if (said.length >= 8) {
    const salience =
      0.4 +
      Math.min(0.4, 0.15 * cuesIn(said)) +
      (said.length >= 40 ? 0.1 : 0) +
      (kind === 'reflection' ? 0.1 : 0);
    found.push({ text: clip(said, 160), salience: clamp(round(salience, 2), 0.1, 1) });
  }
  if (answered.length >= 12 && hasAnyWord(answered, A_STEP)) {
    const text = clip(answered, 140);
    if (fold(text) !== fold(found[0]?.text)) found.push({ text, salience: 0.35 });
  }
  return found;
}

const WEIGHT: Partial<Record<CoachJournalEntry['kind'], number>> = {
  reflection: 3,
  action: 3,
  'chat-coach': 1,
};
const weightOf = ({ kind }: CoachJournalEntry) => WEIGHT[kind] ?? 2;

/** "What I remember about you: …", from the newest entries. A worrying line is never told to a model again. */
export function memorySummary(entries: readonly CoachJournalEntry[]): string {
  const texts = new Map<string, string>();
  const newest = [...entries].sort((a, b) => b.ts - a.ts || weightOf(b) - weightOf(a));
  for (const { text } of newest) {
    const short = clip(text, 90);
    if (texts.size === 4) break;
    if (short && !texts.has(fold(short)) && detectCrisisRiskSync(text).level === 'none')
      texts.set(fold(short), short);
  }
  const known = [...texts.values()].join(' · ');
  return known && `${pick('Lo que recuerdo de ti: ', 'What I remember about you: ')}${known}`;
}
