import { textList } from '#/core/read';
import { t } from '#/i18n/t';
import type { Trip } from '#/rules/travel/record';
import { showToast } from '#/services/toast';
import { changeTrip } from '#/state/actions/travel';
import { useAppNow } from '#/state/app';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { tasteQuestions } from '../ask/questions';
import { useTravelAccent } from '../words';

/** The travellers' preferences, which the AI uses for the next plan. */
export function Preferences({
  trip,
  visible,
  onClose,
}: {
  trip: Trip;
  visible: boolean;
  onClose: () => void;
}) {
  const app = useAppNow();
  const accent = useTravelAccent();
  return (
    <PageSheet visible={visible} onClose={onClose} bare>
      {visible ? (
        <QuestionnaireRunner
          name={`trip ${trip.id}`}
          spec={{ id: 'tripPreferences', steps: tasteQuestions() }}
          accent={accent}
          title={t('travel.preferences.title')}
          doneLabel={t('travel.preferences.save')}
          initialAnswers={{
            travelers: trip.travelers,
            interests: trip.interests,
            tripStyle: trip.tripStyle,
            pace: trip.pace,
            foodieLevel: trip.foodieLevel,
            budgetLevel: trip.budgetLevel,
            mobility: trip.mobility,
          }}
          onCancel={onClose}
          onComplete={(_, said) => {
            const one = (id: string) =>
              typeof said[id] === 'string' && said[id] ? (said[id] as string) : null;
            changeTrip(app, trip.id, {
              interests: textList(said.interests),
              tripStyle: one('tripStyle'),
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
