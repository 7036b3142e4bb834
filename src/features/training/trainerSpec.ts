import { listOr, textOr } from '#/core/read';
import { EQUIPMENT } from '#/data/training/equipment';
import { getLang } from '#/i18n/language';
import { t, tx } from '#/i18n/t';
import type { QuestionnaireSpec } from '#/rules/questionnaire/engine';
import { aiTrainerPlan, type TrainerPlan } from '#/services/ai/prompts/training';

export type Trained = {
  plan: TrainerPlan;
  equipment: string[];
  place: string;
  /** What hurts, in the user's own words; "" for nothing. */
  injury: string;
};

const option = (step: string) => (value: string, icon?: string) => ({
  value,
  icon,
  label: () => tx(`exercise.trainerRiel.${step}.${value}`),
});

const labelOf = (key: string) => EQUIPMENT.find((item) => item.key === key)?.label[getLang()] ?? key;

/** Six or seven questions, from which the AI writes a weekly training plan. */
export const buildTrainerSpec = ({
  equipmentInit = [],
  limitations = '',
  keepsWeight = false,
}: {
  equipmentInit?: readonly string[];
  /** Injuries and conditions that are known from elsewhere in the app. */
  limitations?: string;
  /** Leaves out losing fat as a goal. */
  keepsWeight?: boolean;
}): QuestionnaireSpec<Trained> => ({
  id: 'trainer-plan',
  title: t('exercise.trainerRiel.title'),
  generateTitle: () => t('exercise.trainerRiel.generating'),
  generateProgress: () => [
    t('exercise.trainerRiel.gen.step1'),
    t('exercise.trainerRiel.gen.step2'),
    t('exercise.trainerRiel.gen.step3'),
  ],
  steps: [
    {
      id: 'goal',
      type: 'single',
      q: () => t('exercise.trainerRiel.goal.q'),
      options: [
        option('goal')('muscle', 'barbell'),
        ...(keepsWeight ? [] : [option('goal')('fatLoss', 'flame')]),
        option('goal')('strength', 'fitness'),
        option('goal')('health', 'heart'),
        option('goal')('endurance', 'walk'),
      ],
    },
    {
      id: 'place',
      type: 'single',
      q: () => t('exercise.trainerRiel.place.q'),
      options: [
        option('place')('home', 'home'),
        option('place')('gym', 'business'),
        option('place')('both', 'sync'),
      ],
    },
    {
      id: 'equipment',
      type: 'multi',
      min: 1,
      q: () => t('exercise.trainerRiel.equipment.q'),
      help: () => t('exercise.trainerRiel.equipment.help'),
      options: ({ place }) =>
        EQUIPMENT.filter(({ key }) => !(key === 'fullGym' && place === 'home')).map(({ key, icon }) => ({
          value: key,
          icon,
          label: labelOf(key),
        })),
    },
    {
      id: 'days',
      type: 'single',
      q: () => t('exercise.trainerRiel.days.q'),
      help: () => t('exercise.trainerRiel.days.help'),
      options: ['2', '3', '4', '5', '6'].map((n) => ({
        value: n,
        label: () => t('exercise.trainerRiel.days.n', { n }),
      })),
    },
    {
      id: 'experience',
      type: 'single',
      q: () => t('exercise.trainerRiel.experience.q'),
      options: [
        option('experience')('beginner', 'leaf'),
        option('experience')('intermediate', 'trending-up'),
        option('experience')('advanced', 'flame'),
      ],
    },
    {
      id: 'hasInjury',
      type: 'single',
      q: () => t('exercise.trainerRiel.hasInjury.q'),
      options: [
        option('hasInjury')('no', 'checkmark-circle-outline'),
        option('hasInjury')('yes', 'medkit-outline'),
      ],
    },
    {
      id: 'injuryDetail',
      type: 'text',
      q: () => t('exercise.trainerRiel.injuryDetail.q'),
      placeholder: () => t('exercise.trainerRiel.injuryDetail.placeholder'),
      showIf: ({ hasInjury }) => hasInjury === 'yes',
    },
  ],
  async generate(answers) {
    const isAtHome = answers.place === 'home';
    // The question opens with what is known, and at home a gym isn't offered.
    const chosen = listOr<string>(answers.equipment).filter((key) => !(isAtHome && key === 'fullGym'));
    const equipment = chosen.length ? chosen : isAtHome ? ['bodyweight'] : [...equipmentInit];
    const injury = answers.hasInjury === 'yes' ? textOr(answers.injuryDetail).trim() : '';
    const plan = await aiTrainerPlan({
      daysPerWeek: answers.days,
      experience: answers.experience,
      equipment: equipment.map(labelOf).join(', '),
      focus: answers.goal,
      limitations: [injury, limitations].filter(Boolean).join('. '),
    });
    if (!listOr(plan?.days).length) throw new Error('The trainer has written no days');
    return { plan: plan!, equipment, place: textOr(answers.place), injury };
  },
});
