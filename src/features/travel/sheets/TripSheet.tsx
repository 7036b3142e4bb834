import { useState } from 'react';
import { TRIP_TYPES } from '#/data/travel/options';
import { currencySymbol } from '#/i18n/money';
import { type TextKey, t } from '#/i18n/t';
import type { Trip } from '#/rules/travel/record';
import { locateTrip, saveTrip } from '#/state/actions/travel';
import { useApp, useAppNow } from '#/state/app';
import { AIButton } from '#/ui/buttons/AIButton';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useKept } from '#/ui/useKept';
import { removeWithUndo } from '../tripMenu';
import { IdeasSheet } from './IdeasSheet';

export type TripDraft = {
  dest: string;
  startISO: string | null;
  endISO: string | null;
  travelers: number | null;
  budgetTarget: number | null;
  tripType: string | null;
  origin: string;
  destAirport: string;
  transport: string;
  accommodation: string;
  notes: string;
};

const draftOf = (trip: Trip | null): TripDraft => ({
  dest: trip?.dest ?? '',
  startISO: trip?.startISO || null,
  endISO: trip?.endISO || null,
  travelers: trip?.travelers ?? null,
  budgetTarget: trip?.budgetTarget || null,
  tripType: trip?.tripType ?? null,
  origin: trip?.origin ?? '',
  destAirport: trip?.destAirport ?? '',
  transport: trip?.transport ?? '',
  accommodation: trip?.accommodation ?? '',
  notes: trip?.notes ?? '',
});

const line = (key: keyof TripDraft, icon: string, label: TextKey): RecordField<TripDraft> => ({
  key,
  kind: 'text',
  icon,
  label: t(label),
  more: true,
});

/** The form of a trip. Without a trip it creates a new one. */
export function TripSheet({
  visible,
  trip: given = null,
  onClose,
  onAdded,
}: {
  visible: boolean;
  trip?: Trip | null;
  onClose: () => void;
  onAdded?: (trip: Trip) => void;
}) {
  const app = useAppNow();
  const { budget } = useApp();
  const trip = useKept(given);
  // The current input of the form, while the user looks at ideas. The selected idea is added to it.
  const [ideas, setIdeas] = useState<{ draft: TripDraft; change: (part: Partial<TripDraft>) => void } | null>(
    null,
  );
  const fields: RecordField<TripDraft>[] = [
    {
      key: 'dest',
      kind: 'title',
      label: t('travel.form.dest'),
      placeholder: t('travel.form.destPlaceholder'),
      problem: ({ dest }) => (dest.trim() ? null : t('travel.form.missingDest')),
    },
    {
      key: 'startISO',
      kind: 'day',
      clearable: true,
      icon: 'calendar-outline',
      label: t('travel.form.start'),
    },
    {
      key: 'endISO',
      kind: 'day',
      after: 'startISO',
      clearable: true,
      icon: 'calendar-outline',
      label: t('travel.form.end'),
      problem: ({ startISO, endISO }) =>
        startISO && endISO && endISO < startISO ? t('travel.form.endBefore') : null,
    },
    { key: 'travelers', kind: 'number', icon: 'people-outline', label: t('travel.form.travelers') },
    {
      key: 'budgetTarget',
      kind: 'number',
      icon: 'wallet-outline',
      unit: currencySymbol(budget.currency),
      thousands: true,
      label: t('travel.form.budget'),
    },
    {
      key: 'tripType',
      kind: 'choice',
      more: true,
      icon: 'pricetag-outline',
      label: t('travel.form.type'),
      options: TRIP_TYPES.map(({ id, labelKey, icon }) => ({ key: id, label: t(labelKey), icon })),
    },
    line('origin', 'home-outline', 'travel.form.origin'),
    line('destAirport', 'airplane-outline', 'travel.form.airport'),
    line('transport', 'bus-outline', 'travel.form.transport'),
    line('accommodation', 'bed-outline', 'travel.form.accommodation'),
    {
      key: 'notes',
      kind: 'text',
      multiline: true,
      more: true,
      icon: 'reader-outline',
      label: t('travel.form.notes'),
    },
  ];
  return (
    <>
      <RecordSheet<TripDraft>
        visible={visible}
        onClose={onClose}
        fields={fields}
        initial={draftOf(trip)}
        draftName="trip"
        edited={trip?.id}
        intro={(draft, change) =>
          trip ? null : (
            <AIButton
              variant="secondary"
              size="sm"
              title={t('travel.form.ideas')}
              onPress={() => setIdeas({ draft, change })}
              style={{ alignSelf: 'flex-start' }}
            />
          )
        }
        action={t(trip ? 'common.save' : 'travel.form.add')}
        onSave={(draft) => {
          const id = saveTrip(app, trip?.id ?? null, {
            ...draft,
            dest: draft.dest.trim(),
            origin: draft.origin.trim(),
            destAirport: draft.destAirport.trim(),
            startISO: draft.startISO ?? '',
            endISO: draft.endISO ?? '',
            travelers: Math.round(draft.travelers ?? 0) || null,
            budgetTarget: draft.budgetTarget ?? 0,
          });
          void locateTrip(app, id);
          const added = app.trips.find((one) => one.id === id);
          if (!trip && added) onAdded?.(added);
        }}
        onDelete={
          trip
            ? () => {
                onClose();
                removeWithUndo(app, trip.id);
              }
            : undefined
        }
      />
      <IdeasSheet
        of={ideas?.draft ?? null}
        onClose={() => setIdeas(null)}
        onChoose={({ city, country }) => {
          ideas?.change({ dest: [city, country].filter(Boolean).join(', ') });
          setIdeas(null);
        }}
      />
    </>
  );
}
