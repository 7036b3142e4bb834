import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import { figure, percentText } from '#/i18n/figure';
import { t, weekdays } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { isDayComplete, type PlanPathDay } from '#/rules/plan/path';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Ring } from '#/ui/charts/Progress';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useKept } from '#/ui/useKept';

const TODAY = 42;
const OTHER = 28;

function Day({ day, onPress }: { day: PlanPathDay; onPress: () => void }) {
  const colors = useColors();
  const { accent, fill, ink, soft, track } = useAccentColours();
  const { when, state, pct } = day;
  const letter = weekdays('narrow')[parseDay(day.date)!.getDay()];
  const isWhole = isDayComplete(day);
  return (
    <ScalePressable
      accessibilityLabel={`${writeDate(parseDay(day.date)!, { weekday: 'long' })}, ${percentText(pct)}. ${t('miplan.path.open')}`}
      haptic={10}
      onPress={onPress}
      style={styles.day}
    >
      <View style={styles.node}>
        {when === 'today' ? (
          <View style={[styles.ring, { backgroundColor: colors.surface }]}>
            <Ring size={TODAY} thickness={3.5} share={pct / 100}>
              {isWhole ? (
                <Icon name="checkmark" size={18} color={ink} />
              ) : (
                <Words as="caption" color={ink} allowFontScaling={false} style={styles.pct}>
                  {percentText(pct)}
                </Words>
              )}
            </Ring>
          </View>
        ) : state === 'complete' ? (
          <View style={[styles.dot, { backgroundColor: fill, borderColor: fill }]}>
            <Icon name="checkmark" size={17} color="#FFFFFF" />
          </View>
        ) : state === 'partial' ? (
          <View style={[styles.dot, { backgroundColor: soft, borderColor: accent }]}>
            <View style={[styles.part, { backgroundColor: accent }]} />
          </View>
        ) : (
          <View
            style={[
              styles.dot,
              { backgroundColor: colors.surface, borderColor: when === 'future' ? colors.border : track },
            ]}
          />
        )}
      </View>
      <Words
        as="caption"
        color={when === 'today' ? ink : undefined}
        tone="secondary"
        maxFontSizeMultiplier={1.1}
      >
        {letter}
      </Words>
    </ScalePressable>
  );
}

/** The week as a path of seven days. Today is a ring that fills up with every tick. */
export function PathCard({ path }: { path: readonly PlanPathDay[] }) {
  const { divider } = useColors();
  const [chosen, setChosen] = useState<PlanPathDay | null>(null);
  const whole = path.filter(isDayComplete).length;
  return (
    <Panel>
      <Inset style={styles.card}>
        <View style={styles.head}>
          <Words as="h4" role="heading" aria-level={2}>
            {t('miplan.path.title')}
          </Words>
          <Words as="bodySmall" tone="secondary">
            {t('miplan.path.complete', { count: whole })}
          </Words>
        </View>
        <View style={styles.days}>
          <View style={[styles.way, { backgroundColor: divider }]} />
          {path.map((day) => (
            <Day key={day.day} day={day} onPress={() => setChosen(day)} />
          ))}
        </View>
      </Inset>
      <DaySheet day={chosen} onClose={() => setChosen(null)} />
    </Panel>
  );
}

/** The state of a day as a sentence. */
function stateOf(day: PlanPathDay): string {
  if (!day.total && day.when !== 'future') return t('miplan.path.noPlan');
  if (day.when === 'future') return t('miplan.path.future');
  if (isDayComplete(day)) return t('miplan.path.completeMsg');
  if (!day.done && day.when === 'past') return t('miplan.path.empty');
  return t(day.when === 'past' ? 'miplan.path.past' : 'miplan.path.progress', { pct: day.pct });
}

type Piece = { icon: string; label: string; value: string; isDone: boolean };

function piecesOf({ meals, exercise, fasting, habits, when }: PlanPathDay): Piece[] {
  const count = (icon: string, label: string, { done, total }: typeof meals): Piece[] =>
    total ? [{ icon, label, value: `${done}/${total}`, isDone: done >= total }] : [];
  return [
    ...count('restaurant', t('miplan.path.meals'), meals),
    ...(exercise.isPlanned || exercise.isRest
      ? [
          {
            icon: 'barbell',
            label: [t('miplan.path.exercise'), exercise.focus].filter(Boolean).join(' · '),
            value: exercise.isRest
              ? t('miplan.path.rest')
              : exercise.isDone
                ? t('miplan.path.done')
                : when === 'future'
                  ? '—'
                  : t('miplan.path.pending'),
            isDone: exercise.isDone,
          },
        ]
      : []),
    ...(fasting.isPlanned
      ? [
          {
            icon: 'time',
            label: t('miplan.path.fasting'),
            value: fasting.hours ? t('miplan.path.hours', { hours: figure(fasting.hours) }) : '—',
            isDone: fasting.isDone,
          },
        ]
      : []),
    ...count('repeat', t('miplan.path.habits'), habits),
  ];
}

function DaySheet({ day, onClose }: { day: PlanPathDay | null; onClose: () => void }) {
  const colors = useColors();
  const { ink, accent } = useAccentColours();
  const shown = useKept(day);
  const date = shown && parseDay(shown.date);
  const title = date ? capitalise(writeDate(date, { weekday: 'long', day: 'numeric', month: 'long' })) : '';
  return (
    <BottomSheet visible={day !== null} onClose={onClose} title={title}>
      {shown && (
        <View style={styles.sheet}>
          <Words tone="secondary">{stateOf(shown)}</Words>
          {piecesOf(shown).map(({ icon, label, value, isDone }) => (
            <View key={icon} style={[styles.piece, { borderColor: colors.divider }]}>
              <Icon
                name={isDone ? icon : `${icon}-outline`}
                size={20}
                color={isDone ? accent : colors.textTertiary}
              />
              <Words as="h4" lines={1} style={styles.grow}>
                {label}
              </Words>
              <Words as="h4" color={isDone ? ink : colors.textSecondary}>
                {value}
              </Words>
            </View>
          ))}
        </View>
      )}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  grow: { flex: 1 },
  card: { gap: spacing.sm, paddingTop: spacing.cardPad },
  head: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', flexWrap: 'wrap' },
  days: { flexDirection: 'row' },
  way: { position: 'absolute', left: '7.14%', right: '7.14%', top: TODAY / 2 + 1, height: 2 },
  day: { flex: 1, alignItems: 'center', gap: 2 },
  node: { height: TODAY + 4, justifyContent: 'center' },
  ring: { borderRadius: TODAY / 2 },
  pct: { fontSize: 11.5, letterSpacing: -0.2 },
  dot: {
    width: OTHER,
    height: OTHER,
    borderRadius: radius.full,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  part: { width: 8, height: 8, borderRadius: 4 },
  sheet: { gap: spacing.xs },
  piece: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 48,
    borderBottomWidth: 1,
  },
});
