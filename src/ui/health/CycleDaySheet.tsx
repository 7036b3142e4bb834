import { StyleSheet, View } from 'react-native';
import { t, tx } from '#/i18n/t';
import { isBleeding, SAME_PERIOD } from '#/rules/health/cycle';
import { symptomName } from '#/rules/health/cycleForecast';
import { cycleToday } from '#/rules/health/cycleToday';
import { type CycleDayLog, ENERGIES, FLOWS } from '#/rules/health/record';
import { helpIfWorrying } from '#/services/crisisHelp';
import { showToast } from '#/services/toast';
import { clearCycleDay, logCycleDay, savePeriod } from '#/state/actions/cycle';
import { useApp, useLoaded } from '#/state/app';
import { withUndo } from '#/state/undo';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { PillChoice } from '#/ui/choices/PillChoice';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useLeftUnsaved } from '#/ui/forms/useLeftUnsaved';
import { MoodFace } from '#/ui/people/MoodFace';
import { useDayOpened } from '#/ui/sheets/useOpenings';
import { Words } from '#/ui/text/Words';

const SYMPTOMS = [
  'cramps',
  'bloating',
  'headache',
  'tender_breasts',
  'acne',
  'cravings',
  'fatigue',
  'insomnia',
  'backache',
  'nausea',
  'mood_swings',
  'low_energy',
];
const MOODS = [1, 2, 3, 4, 5];

const NOTHING: CycleDayLog = { flow: null, symptoms: [], mood: null, energy: null, note: '' };

/** Five faces for the mood. A tap on the selected one clears it. */
function Faces({ value, onChange }: { value: number | null; onChange: (mood: number | null) => void }) {
  const { soft, accent } = useAccentColours();
  return (
    <View role="radiogroup" aria-label={t('cycle.log.moodLabel')} style={styles.faces}>
      {MOODS.map((mood) => (
        <ScalePressable
          key={mood}
          role="radio"
          aria-checked={mood === value}
          accessibilityLabel={tx(`cycle.log.mood.${mood}`)}
          haptic={8}
          onPress={() => onChange(mood === value ? null : mood)}
          style={[styles.face, mood === value && { backgroundColor: soft, borderColor: accent }]}
        >
          <MoodFace score={mood} size={44} />
        </ScalePressable>
      ))}
    </View>
  );
}

/** A field with a few options. A tap on the selected one clears it. */
function choice(
  key: 'flow' | 'energy',
  label: string,
  options: readonly { key: string; label: string }[],
): RecordField<CycleDayLog> {
  return {
    key,
    kind: 'own',
    label,
    render: (value, change) => (
      <View style={styles.choice}>
        <Words tone="secondary" aria-hidden>
          {label}
        </Words>
        <PillChoice
          label={label}
          options={options}
          value={value as string}
          onChange={(next) => change(next === value ? null : next)}
        />
      </View>
    ),
  };
}

const fields: () => RecordField<CycleDayLog>[] = () => [
  {
    key: 'mood',
    kind: 'own',
    label: t('cycle.log.moodLabel'),
    render: (value, change) => <Faces value={value as number | null} onChange={change} />,
  },
  choice(
    'flow',
    t('cycle.log.flowLabel'),
    FLOWS.map((key) => ({ key, label: t(`cycle.log.flow.${key}`) })),
  ),
  {
    key: 'symptoms',
    kind: 'choices',
    label: t('cycle.log.symptomsLabel'),
    options: SYMPTOMS.map((key) => ({ key, label: symptomName(key) })),
  },
  choice(
    'energy',
    t('cycle.log.energyLabel'),
    ENERGIES.map((key) => ({ key, label: t(`cycle.log.energy.${key}`) })),
  ),
  {
    key: 'note',
    kind: 'text',
    icon: 'document-text-outline',
    label: t('cycle.log.noteLabel'),
    placeholder: t('cycle.log.notePlaceholder'),
    multiline: true,
    more: true,
  },
];

/** Logs how the user feels today. */
export function DaySheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const app = useApp();
  const today = useDayOpened(visible);
  const logged = app.cycle.logs[today];
  useLeftUnsaved<CycleDayLog>('cycleDay ', { day: today, isRead: useLoaded('cycle') }, (typed, of) => {
    const earlier = app.cycle.logs[of] ?? NOTHING;
    logCycleDay(app, { ...earlier, ...typed }, of);
    return earlier.note;
  });

  const save = (log: CycleDayLog) => {
    logCycleDay(app, log, today);
    if (log.note !== logged?.note && helpIfWorrying(log.note, logged?.note)?.isGuess === false) return;
    if (log.flow && app.limits.isPregnant) {
      showToast({ tone: 'warn', message: t('cycle.bleeding'), durationMs: 8000 });
      return;
    }
    const { day } = cycleToday(app.cycle, today, app.limits);
    const isNew = isBleeding(log) && (day === null || day > SAME_PERIOD);
    if (!isNew) return;
    // Bleeding outside a known period probably means that a new one has begun. All predictions depend on its first day,
    // so the app asks.
    showToast({
      message: t('cycle.log.isPeriod'),
      action: { label: t('cycle.log.isPeriodYes'), onPress: () => savePeriod(app, { startISO: today }) },
    });
  };
  const clear = () => {
    onClose();
    withUndo(app, t('cycle.log.cleared'), () => clearCycleDay(app, today));
  };
  return (
    <RecordSheet<CycleDayLog>
      visible={visible}
      onClose={onClose}
      intro={() => (
        <Words as="h3" role="heading" style={styles.title}>
          {t('cycle.log.title')}
        </Words>
      )}
      fields={fields()}
      initial={logged ?? NOTHING}
      draftName="cycleDay"
      edited={today}
      action={t('cycle.log.save')}
      onSave={save}
      onDelete={logged ? clear : undefined}
    />
  );
}

const styles = StyleSheet.create({
  title: { marginBottom: spacing.sm },
  faces: { flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: -4 },
  face: { padding: 4, borderWidth: 2, borderColor: 'transparent', borderRadius: radius.full },
  choice: { gap: spacing.sm, paddingVertical: spacing.sm },
});
