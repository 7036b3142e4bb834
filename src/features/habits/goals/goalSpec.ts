/*
 * Defines a questionnaire whose answers the AI turns into a goal plan. The steps collect stored
 * values, and two of the questions appear only after a particular earlier answer. `generate` puts
 * the values into a translated description, asks the AI for a breakdown and converts the reply
 * with `planOf`. A missing goal or an unusable reply ends in a thrown error with a short code.
 * Texts are functions, so `t` runs when a text is needed, not when the spec is built.
 */
import { textOr } from '#/core/read';
import { t } from '#/i18n/t';
import { planOf } from '#/rules/habits/goalPlan';
import type { GoalPlan } from '#/rules/habits/record';
import type { QuestionnaireSpec } from '#/rules/questionnaire/engine';
import { aiBreakdownGoal } from '#/services/ai/prompts/habits';

/** The stored value of the answer "other". The AI gets it as it is, in both languages. */
const OTHER = 'Otro';

/** Questions about a goal, from which the AI makes a weekly plan. */
export const buildGoalRielSpec = (): QuestionnaireSpec<GoalPlan> => ({
  id: 'goals-breakdown',
  generateTitle: () => t('goals.riel.generating'),
  generateProgress: () => [t('goals.riel.gen.step1'), t('goals.riel.gen.step2'), t('goals.riel.gen.step3')],
  steps: [
    {
      id: 'area',
      type: 'single',
      q: () => t('goals.riel.area.q'),
      options: [
        { value: 'Salud', icon: 'fitness-outline', label: () => t('goals.riel.area.health') },
        { value: 'Dinero', icon: 'cash-outline', label: () => t('goals.riel.area.money') },
        { value: 'Estudios/Carrera', icon: 'school-outline', label: () => t('goals.riel.area.studies') },
        { value: 'Hábitos personales', icon: 'repeat-outline', label: () => t('goals.riel.area.habits') },
        { value: 'Relaciones', icon: 'people-outline', label: () => t('goals.riel.area.relationships') },
        { value: OTHER, icon: 'ellipsis-horizontal', label: () => t('goals.riel.area.other') },
      ],
    },
    {
      id: 'areaOther',
      type: 'text',
      isShort: true,
      q: () => t('goals.riel.areaOther.q'),
      placeholder: () => t('goals.riel.areaOther.placeholder'),
      // Compares the stored value, not the label, so the condition holds in whatever language the
      // option is shown.
      showIf: ({ area }) => area === OTHER,
    },
    {
      id: 'goal',
      type: 'text',
      q: () => t('goals.riel.goal.q'),
      help: () => t('goals.riel.goal.help'),
      placeholder: () => t('goals.riel.goal.placeholder'),
    },
    {
      id: 'deadline',
      type: 'single',
      q: () => t('goals.riel.deadline.q'),
      options: [
        { value: '1 mes', label: () => t('goals.riel.deadline.1m') },
        { value: '3 meses', label: () => t('goals.riel.deadline.3m') },
        { value: '6 meses', label: () => t('goals.riel.deadline.6m') },
        { value: '1 año', label: () => t('goals.riel.deadline.1y') },
      ],
    },
    {
      id: 'time',
      type: 'single',
      q: () => t('goals.riel.time.q'),
      help: () => t('goals.riel.time.help'),
      options: [
        { value: 'Menos de 2h', label: () => t('goals.riel.time.lt2') },
        { value: '2-5h', label: () => t('goals.riel.time.2to5') },
        { value: '5-10h', label: () => t('goals.riel.time.5to10') },
        { value: 'Más de 10h', label: () => t('goals.riel.time.gt10') },
      ],
    },
    {
      id: 'noObstacle',
      type: 'single',
      q: () => t('goals.riel.noObstacle.q'),
      options: [
        { value: 'yes', icon: 'help-circle-outline', label: () => t('goals.riel.noObstacle.yes') },
        { value: 'no', icon: 'checkmark-circle-outline', label: () => t('goals.riel.noObstacle.no') },
      ],
    },
    {
      id: 'obstacle',
      type: 'text',
      optional: true,
      q: () => t('goals.riel.obstacle.q'),
      placeholder: () => t('goals.riel.obstacle.placeholder'),
      // The answer 'yes' opens this question, whatever the id `noObstacle` suggests. `generate`
      // tests the same value, so both must change together.
      showIf: ({ noObstacle }) => noObstacle === 'yes',
    },
  ],
  async generate({ area, areaOther, goal, deadline, time, noObstacle, obstacle }) {
    const wanted = textOr(goal);
    // Checked before the AI is called, so a goal without text costs no request.
    if (!wanted) throw new Error('no_goal');
    // Repeats the condition that shows the question, so that a text typed before the answer
    // changed to 'no' can't reach the description.
    const hinders = noObstacle === 'yes' ? textOr(obstacle) : '';
    // For the area 'Otro' the typed `areaOther` takes its place. If that is empty too, the
    // fallback phrase is used, not the word 'Otro'.
    const description = t('goals.ai.richText', {
      goal: wanted,
      area: textOr(area === OTHER ? areaOther : area) || t('goals.ai.areaFallback'),
      time: textOr(time) || t('goals.ai.timeFallback'),
      obstacle: hinders || t('goals.ai.obstacleFallback'),
    });
    // The deadline travels as a separate option and, unlike area, time and obstacle, gets no
    // fallback phrase here.
    const plan = planOf(await aiBreakdownGoal(description, { deadline: textOr(deadline) }));
    if (!plan) throw new Error('empty_plan');
    return plan;
  },
});
