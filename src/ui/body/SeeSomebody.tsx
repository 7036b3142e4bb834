import { dayKey } from '#/core/days';
import { own } from '#/core/read';
import { REASONS } from '#/data/therapy/questions';
import { dayWithin } from '#/i18n/dayName';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { mustRest } from '#/rules/therapy/bodyCare';
import type { TherapyAssessment } from '#/rules/therapy/record';
import { warningSigns } from '#/rules/therapy/screening';
import { navigate } from '#/services/navigation';
import { bodyCare } from '#/services/therapy/store';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';

function signOf(told: TherapyAssessment): string {
  const reason = own(REASONS, warningSigns(told)[0]);
  return reason ? pickText(reason) : t('therapy.blocked.strong', { severity: told.severity });
}

/**
 * Replaces exercises after the user has reported a serious symptom, and recommends seeing a professional. From the next
 * day on it asks whether the symptom is still there: nothing else would ever end the rest.
 */
export function SeeSomebody() {
  const care = useStored(bodyCare);
  const { limits } = useApp();
  const { stop } = care;
  // My Plan's answers on the chest weigh more than a knee that was told to Therapy.
  if (!stop || (limits.mustRest && !mustRest(care))) {
    return (
      <Panel>
        <Thing
          icon="medkit-outline"
          title={t('therapy.blocked.title')}
          note={t('miplan.failed.unwell')}
          onPress={() => navigate('MiPlanIntake')}
        />
      </Panel>
    );
  }
  const day = stop.at.slice(0, 10);
  const isOld = day !== dayKey();
  return (
    <Panel>
      <Thing
        icon="medkit-outline"
        title={t('therapy.blocked.title')}
        note={
          isOld
            ? t('therapy.blocked.still', { sign: signOf(stop.told), day: dayWithin(day) })
            : t('therapy.blocked.helpers')
        }
        onPress={() => navigate('Therapy', isOld ? { jumpTo: 'assess' } : undefined)}
      />
    </Panel>
  );
}
