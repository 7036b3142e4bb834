import { textList } from '#/core/read';
import {
  TRAVEL_BUDGET_LEVEL,
  TRAVEL_FOODIE,
  TRAVEL_INTERESTS,
  TRAVEL_MOBILITY,
  TRAVEL_PACE,
  type TravelOption,
} from '#/data/travel/options';
import { t } from '#/i18n/t';
import type { Trip } from '#/rules/travel/record';
import { showToast } from '#/services/toast';
import { changeTrip } from '#/state/actions/travel';
import { running } from '#/state/running';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { useTravelAccent } from '../words';

const choices = (options: readonly TravelOption[]) =>
  options.map(({ id, labelKey, hintKey, icon }) => ({
    value: id,
    label: t(labelKey),
    hint: hintKey && t(hintKey),
    icon,
  }));

const questions = () => ({
  id: 'tripPreferences',
  steps: [
    {
      id: 'interests',
      type: 'chips' as const,
      optional: true,
      q: t('travel.ask.interests'),
      help: t('travel.ask.interestsHelp'),
      options: choices(TRAVEL_INTERESTS),
    },
    {
      id: 'pace',
      type: 'single' as const,
      optional: true,
      q: t('travel.ask.pace'),
      options: choices(TRAVEL_PACE),
    },
    {
      id: 'foodieLevel',
      type: 'single' as const,
      optional: true,
      q: t('travel.ask.foodie'),
      options: choices(TRAVEL_FOODIE),
    },
    {
      id: 'budgetLevel',
      type: 'single' as const,
      optional: true,
      q: t('travel.ask.budget'),
      options: choices(TRAVEL_BUDGET_LEVEL),
    },
    {
      id: 'mobility',
      type: 'single' as const,
      optional: true,
      q: t('travel.ask.mobility'),
      options: choices(TRAVEL_MOBILITY),
    },
  ],
});

/** What those who travel like: for the next plan that the AI makes. */
export function Preferences({
  trip,
  visible,
  onClose,
}: {
  trip: Trip;
  visible: boolean;
  onClose: () => void;
}) {
  const accent = useTravelAccent();
  return (
    <PageSheet visible={visible} onClose={onClose} bare>
      {visible ? (
        <QuestionnaireRunner
          spec={questions()}
          accent={accent}
          title={t('travel.preferences.title')}
          doneLabel={t('travel.preferences.save')}
          initialAnswers={{
            interests: trip.interests,
            pace: trip.pace,
            foodieLevel: trip.foodieLevel,
            budgetLevel: trip.budgetLevel,
            mobility: trip.mobility,
          }}
          onCancel={onClose}
          onComplete={(_, said) => {
            const one = (id: string) =>
              typeof said[id] === 'string' && said[id] ? (said[id] as string) : null;
            changeTrip(running.state, trip.id, {
              interests: textList(said.interests),
              pace: one('pace'),
              foodieLevel: one('foodieLevel'),
              budgetLevel: one('budgetLevel'),
              mobility: one('mobility'),
            });
            showToast({ tone: 'success', message: t('travel.preferences.made') });
            onClose();
          }}
        />
      ) : null}
    </PageSheet>
  );
}
