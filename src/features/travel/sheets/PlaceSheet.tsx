import { t } from '#/i18n/t';
import type { Trip } from '#/rules/travel/record';
import { savePlace, type TripPlaces } from '#/state/actions/travel';
import { useAppNow } from '#/state/app';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useKept } from '#/ui/useKept';

/** The place being edited. Without `position` it is a new one. */
export type EditedPlace = { list: TripPlaces; position: number | null };

type Draft = { name: string; address: string; rating: number | null };

export function PlaceSheet({
  trip,
  of,
  onClose,
}: {
  trip: Trip;
  of: EditedPlace | null;
  onClose: () => void;
}) {
  const app = useAppNow();
  const edited = useKept(of);
  const place = edited && edited.position !== null ? trip[edited.list][edited.position] : undefined;
  const fields: RecordField<Draft>[] = [
    {
      key: 'name',
      kind: 'title',
      label: t('travel.places.name'),
      problem: ({ name }) => (name.trim() ? null : t('travel.places.missing')),
    },
    { key: 'address', kind: 'text', icon: 'location-outline', label: t('travel.places.address') },
    { key: 'rating', kind: 'number', icon: 'star-outline', label: t('travel.places.rating') },
  ];
  return (
    <RecordSheet<Draft>
      visible={of !== null}
      onClose={onClose}
      fields={fields}
      initial={{ name: place?.name ?? '', address: place?.address ?? '', rating: place?.rating ?? null }}
      draftName={`place-${trip.id}-${edited?.list}`}
      edited={place?.name}
      action={t(place ? 'common.save' : 'travel.places.add')}
      onSave={({ name, address, rating }) => {
        if (!edited) return;
        savePlace(app, trip.id, edited.list, edited.position, {
          name: name.trim(),
          address: address.trim(),
          rating: rating && rating > 0 ? Math.min(5, rating) : null,
        });
      }}
    />
  );
}
