import { textList, textOr } from '#/core/read';
import { withinSentence } from '#/core/text';
import { TRAVEL_INTERESTS } from '#/data/travel/options';
import { countWord } from '#/i18n/countWord';
import { listed } from '#/i18n/listed';
import { t, tx } from '#/i18n/t';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { nightsBetween } from '#/rules/travel/record';

export type Words = { step: string; text: string };

const SINGLE = [
  'tripStyle',
  'pace',
  'foodieLevel',
  'budgetLevel',
  'mobility',
  'transport',
  'lodging',
] as const;

/** The answers as parts of one sentence, in the order of the questions. */
export function piecesOf(answers: QuestionnaireAnswers): Words[] {
  const { start = '', end = '' } = (answers.dates ?? {}) as { start?: string; end?: string };
  const nights = nightsBetween(start, end);
  const people = Number(answers.travelers) || 0;
  const liked = TRAVEL_INTERESTS.filter(({ id }) => textList(answers.interests).includes(id)).map(
    ({ labelKey }) => withinSentence(t(labelKey)),
  );
  const pieces: Words[] = [
    { step: 'dates', text: nights ? t('travel.card.nights', { count: nights }) : '' },
    {
      step: 'travelers',
      text: !people
        ? ''
        : people === 1
          ? t('travel.card.alone')
          : people === 2
            ? t('travel.card.two')
            : t('travel.card.many', { few: countWord(people, 'm') }),
    },
    {
      step: 'interests',
      text: liked.length ? t('travel.card.with', { things: listed(liked.slice(0, 3)) }) : '',
    },
    ...SINGLE.map((step) => {
      const chosen = textOr(answers[step]);
      return {
        step,
        text: chosen ? tx(`travel.card.${step}.${chosen}`, { defaultValue: '' }) : '',
      };
    }),
  ];
  return pieces.filter(({ text }) => text);
}

/** About how many letters fit on two lines. */
const ROOM = 62;

/** The latest parts of the sentence, as many as fit below the picture. */
export function newestOf(pieces: readonly Words[], place: string): Words[] {
  let room = ROOM - place.length;
  const kept: Words[] = [];
  for (const piece of [...pieces].reverse()) {
    room -= piece.text.length + 2;
    if (room < 0 && kept.length) break;
    kept.unshift(piece);
  }
  return kept;
}
