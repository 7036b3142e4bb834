import { t, tx } from '#/i18n/t';
import type { QuestionnaireStep, StepType } from '#/rules/questionnaire/engine';

/** A question of a process, under its own texts: `process.bp.dinner.q.guests`. */
export const question = (
  process: string,
  id: string,
  type: StepType,
  more: Partial<QuestionnaireStep> = {},
): QuestionnaireStep => ({ id, type, q: () => tx(`process.bp.${process}.q.${id}`), ...more });

/** Its answers, each under its own word. */
export const choices = (group: string, values: readonly string[]) =>
  values.map((value) => ({ value, label: () => tx(`process.bp.${group}.${value}`) }));

export const atTable = (people: number): string => t('process.people', { count: people });
