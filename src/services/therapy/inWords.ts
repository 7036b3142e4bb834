import { round } from '#/core/read';
import { facts } from '#/core/text';
import { pick, pickText, type TextPair } from '#/i18n/pick';
import { getActiveBodyCare } from '#/rules/therapy/bodyCare';
import { regionWord } from '#/rules/therapy/names';
import { programSummary } from '#/rules/therapy/program';
import type { Feeling } from '#/rules/therapy/record';
import { bodyCare, therapyProgram } from './store';

// What hurts and how it heals, in words for the coach.

const PHASES = {
  acute: { es: 'fase suave', en: 'gentle phase' },
  subacute: { es: 'recuperación', en: 'recovery' },
  loading: { es: 'carga progresiva', en: 'progressive load' },
};

/** "molestia activa: cuello (4/10, mejorando) …", and the program that runs; "" where nothing hurts. */
export async function bodyCareLine(): Promise<string> {
  const [care, program] = [await bodyCare.get(), await therapyProgram.get()];
  const { active, maxSeverity } = getActiveBodyCare(care);
  const trend = active.some((entry) => entry.trend === 'worse')
    ? pick(', empeorando', ', getting worse')
    : active.every((entry) => entry.trend === 'better')
      ? pick(', mejorando', ', improving')
      : '';
  const aches = `${active.map(({ region }) => regionWord(region)).join(', ')} (${round(maxSeverity, 1)}/10${trend})`;
  const { active: isRunning, dayIndex, totalDays, phase, adherencePct } = programSummary(program);
  const day = `${Math.min(dayIndex, totalDays)}/${totalDays}${phase ? ` (${pickText(PHASES[phase])})` : ''}`;
  return facts(
    active.length > 0 &&
      pick(
        `molestia activa: ${aches} — cuídala, no recomiendes cargarla`,
        `active discomfort: ${aches} — mind it, don't suggest loading it`,
      ),
    isRunning &&
      dayIndex >= 1 &&
      pick(
        `programa de recuperación día ${day}, adherencia ${adherencePct}%`,
        `recovery program day ${day}, adherence ${adherencePct}%`,
      ),
  );
}

const TRENDS: Record<Feeling, TextPair> = {
  better: { es: 'mejorando', en: 'improving' },
  worse: { es: 'con molestia', en: 'flaring' },
  same: { es: 'estable', en: 'steady' },
};

/** That somebody is caring for a part of their body, as half a sentence; null without a running program. */
export async function recoveryInWords(): Promise<string | null> {
  const program = await therapyProgram.get();
  const { active, dayIndex, totalDays } = programSummary(program);
  if (!program || !active || dayIndex < 1 || dayIndex > totalDays) return null;
  const entry = getActiveBodyCare(await bodyCare.get()).active.find(
    ({ region }) => region === program.region,
  );
  const trend = pickText(TRENDS[entry?.trend ?? 'same']);
  const region = regionWord(program.region);
  return pick(
    `está cuidando su ${region} con un programa de recuperación (día ${dayIndex} de ${totalDays}, ${trend})`,
    `is caring for their ${region} with a recovery program (day ${dayIndex} of ${totalDays}, ${trend})`,
  );
}
