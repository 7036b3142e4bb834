import { StyleSheet, View } from 'react-native';
import { noteFailure } from '#/core/failure';
import { withPatch } from '#/core/lists';
import { fold } from '#/core/text';
import { t } from '#/i18n/t';
import { MAX_CITY_DAYS } from '#/rules/travel/record';
import { geocode } from '#/services/places';
import { addCity, changeTrip } from '#/state/actions/travel';
import { type AppState, useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Stepper } from '#/ui/fields/Stepper';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { Words } from '#/ui/text/Words';

type Draft = { city: string; days: number };

/** Adds the coordinates of a city in the background. They are needed for its photo. */
async function place(app: AppState, tripId: string, city: string): Promise<void> {
  const point = await geocode(city);
  changeTrip(app, tripId, ({ segments }) => {
    const added = segments.find((one) => fold(one.city) === fold(city));
    return added ? { segments: withPatch(segments, added.id, { place: point }) } : {};
  });
}

/** Adds a city to a trip. */
export function CitySheet({
  tripId,
  visible,
  onClose,
}: {
  tripId: string;
  visible: boolean;
  onClose: () => void;
}) {
  const app = useAppNow();
  const fields: RecordField<Draft>[] = [
    {
      key: 'city',
      kind: 'title',
      label: t('travel.cities.city'),
      problem: ({ city }) => (city.trim() ? null : t('travel.cities.missing')),
    },
    {
      key: 'days',
      kind: 'own',
      label: t('travel.cities.days'),
      render: (value, change) => (
        <View style={styles.days}>
          <Words style={styles.label}>{t('travel.cities.days')}</Words>
          <Stepper
            label={t('travel.cities.days')}
            value={Number(value)}
            least={1}
            most={MAX_CITY_DAYS}
            onChange={change}
          />
        </View>
      ),
    },
  ];
  return (
    <RecordSheet<Draft>
      visible={visible}
      onClose={onClose}
      fields={fields}
      initial={{ city: '', days: 2 }}
      draftName={`city-${tripId}`}
      action={t('travel.cities.add')}
      onSave={({ city, days }) => {
        addCity(app, tripId, city, days);
        void place(app, tripId, city.trim()).catch(noteFailure);
      }}
    />
  );
}

const styles = StyleSheet.create({
  days: { flexDirection: 'row', alignItems: 'center', minHeight: 56, gap: spacing.md },
  label: { flex: 1 },
});
