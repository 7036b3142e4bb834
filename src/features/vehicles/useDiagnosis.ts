import { useState } from 'react';
import { dayKey } from '#/core/days';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { ownCode } from '#/rules/money/currency';
import { isStopSign } from '#/rules/vehicles/danger';
import type { Vehicle } from '#/rules/vehicles/record';
import { failureText } from '#/services/ai/ask';
import {
  aiVehicleDiagnosis,
  URGENCIES,
  type Urgency,
  type VehicleDiagnosis,
} from '#/services/ai/prompts/vehicles';
import { type DashboardLightScan, scanDashboardLight } from '#/services/ai/vision/car';
import { getCityRegion } from '#/services/location';
import { addMaintenance } from '#/state/actions/vehicles';
import { useApp } from '#/state/app';
import { usePhotoReading } from '#/ui/camera/usePhotoReading';
import { useDraft } from '#/ui/forms/useDraft';
import { useNewest } from '#/ui/useNewest';

const URGENCY_OF: Record<DashboardLightScan['severity'], Urgency> = {
  critical: 'now',
  warning: 'soon',
  info: 'watch',
};

/** "90 € a 250 €", "€90 to €250". Null if the price is unknown. */
export function priceText({ low, high, currency }: VehicleDiagnosis['costRange']): string | null {
  if (high <= 0) return null;
  const most = fmtMoney(high, currency);
  return high > low ? `${fmtMoney(low, currency)} ${pick('a', 'to')} ${most}` : most;
}

/**
 * The diagnosis of a vehicle. It first identifies the warning light, then looks for causes of the light or of the
 * described symptoms.
 */
export function useDiagnosis(vehicle: Vehicle | null) {
  const app = useApp();
  const { busy, ask, stop } = useNewest();
  /** The description of the symptoms, kept until there is an answer. */
  const { draft, change, clear: forget } = useDraft({ text: '' }, 'car-trouble');
  const { text } = draft;
  const [noticed, setNoticed] = useState('');
  /**
   * The last description. Some words, such as "smoke", mean that the driver must stop, even before there is an answer.
   */
  const [symptom, setSymptom] = useState('');
  const [diagnosis, setDiagnosis] = useState<VehicleDiagnosis | null>(null);
  /** Why there is no diagnosis. */
  const [problem, setProblem] = useState('');
  const [isKept, setKept] = useState(false);

  const clear = () => {
    stop();
    setSymptom('');
    setDiagnosis(null);
    setProblem('');
    setKept(false);
  };
  const diagnose = async (symptom: string) => {
    clear();
    setSymptom(symptom);
    const told = await ask(async () => {
      // The location isn't asked for here. Without it, the prices are those of the country.
      const place = await getCityRegion({ ask: false });
      const region = place ? [place.city, place.region, place.country] : [app.profile?.country];
      return aiVehicleDiagnosis({
        vehicle,
        symptom,
        currency: ownCode(app.budget),
        region: region.filter(Boolean).join(', '),
      });
    });
    if (!told) return;
    setDiagnosis(told.answer ?? null);
    if (!told.answer) setProblem(failureText(told.problem, t('vehicles.diag.failed')));
    if (!told.answer || symptom !== text.trim()) return;
    setNoticed(symptom);
    forget();
  };
  const sayLight = ({ light, meaning }: DashboardLightScan) =>
    t('vehicles.diag.light', { light: [light, meaning].filter(Boolean).join(' — ') });
  const photo = usePhotoReading<DashboardLightScan>({
    read: ({ base64 }, onFailure) => {
      // Removes the old answer, which was about another warning light.
      clear();
      return scanDashboardLight({ base64, onFailure });
    },
    nothing: t('vehicles.diag.noLight'),
    onFound: (light) => diagnose(sayLight(light)),
  });
  const light = photo.state.phase === 'found' ? photo.state.found : null;
  const said = [light && URGENCY_OF[light.severity], diagnosis?.urgency, isStopSign(symptom) && 'now'];

  /** Stores the result among the services, so that it can be shown at the garage. */
  const keep = () => {
    if (!vehicle || !diagnosis) return;
    const price = priceText(diagnosis.costRange);
    const causes = diagnosis.causes.slice(0, 3).map(({ name }) => name);
    addMaintenance(app, vehicle.id, {
      type: 'other',
      label: t('vehicles.diag.noteLabel'),
      dateISO: dayKey(),
      odo: vehicle.odometer?.value ?? null,
      notes: [
        symptom && t('vehicles.diag.noteSymptom', { text: symptom }),
        causes.length && t('vehicles.diag.noteCauses', { text: causes.join(' · ') }),
        price && t('vehicles.diag.noteCost', { text: price }),
      ]
        .filter(Boolean)
        .join('\n'),
    });
    setKept(true);
  };

  return {
    text,
    write: (next: string) => change({ text: next }),
    noticed: noticed || symptom,
    photo,
    light,
    diagnosis,
    isThinking: busy,
    problem,
    /** The most urgent value of the warning light, its causes and the description. */
    urgency: URGENCIES.find((urgency) => said.includes(urgency)) ?? null,
    diagnose: () => diagnose(text.trim()),
    /** Asks again with the same description. */
    again: () => diagnose(symptom),
    takePhoto: (from: 'camera' | 'gallery') => photo.take(from),
    startOver: () => {
      clear();
      photo.clear();
      if (noticed && !text) change({ text: noticed });
      setNoticed('');
    },
    isKept,
    keep,
  };
}
