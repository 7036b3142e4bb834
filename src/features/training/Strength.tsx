/*
 * Two cards on training progress: the strength score with its lifts, each drawn as a loaded bar,
 * and the weekly sets for each muscle group, drawn as bars against a recommended range. Both only
 * display values that were reckoned elsewhere, and both return nothing when there is nothing to
 * show. They share useNameColumn, so names take the same width in either card and grow with the
 * text size.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Rect } from 'react-native-svg';
import { fold } from '#/core/text';
import { figure } from '#/i18n/figure';
import { pick, type TextPair } from '#/i18n/pick';
import { t, tx } from '#/i18n/t';
import { isImperial, weightUnit } from '#/i18n/units';
import { loadDisplay } from '#/rules/training/exercise';
import type { StrengthScore } from '#/rules/training/strength';
import { PLATES_KG, plateBreakdown } from '#/rules/training/target';
import type { MuscleVolumeRow } from '#/rules/training/volume';
import { useApp } from '#/state/app';
import { mix } from '#/theme/colour';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { percent } from '#/ui/charts/marks';
import { InColumn } from '#/ui/screen/Screen';
import { Heading } from '#/ui/text/Heading';
import { useTextGrowth } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/**
 * Looked up by the level of the score. A level that is not listed here is shown as novice.
 */
const LEVELS: Readonly<Record<string, TextPair>> = {
  novice: { es: 'Principiante', en: 'Novice' },
  developing: { es: 'En progreso', en: 'Developing' },
  intermediate: { es: 'Intermedio', en: 'Intermediate' },
  advanced: { es: 'Avanzado', en: 'Advanced' },
  elite: { es: 'Élite', en: 'Elite' },
};

/**
 * Width of the name column at normal text size. With the growth capped at 1.4 it reaches 145.6 at
 * most.
 */
const NAME = 104;

/** The sizes of the discs, from 25 kg down. */
const DISC = PLATES_KG.map((kg, at) => ({
  kg,
  width: [14, 15, 12.5, 11, 9, 6, 5][at]!,
  height: [38, 37, 34, 29, 23, 17, 13][at]!,
}));

/** The discs on one side of the bar. */
function Discs({ kg }: { kg: number }) {
  const { accent, track } = useAccentColours();
  const { textTertiary } = useColors();
  // Turns counts into one entry for each disc: two of 20 and one of 5 become 20, 20, 5. If
  // plateBreakdown gives no result, the list is empty and the bare bar is drawn.
  const plates = (plateBreakdown(kg)?.perSide ?? []).flatMap(({ plate, count }) =>
    Array.from({ length: count }, () => plate),
  );
  // Left edge of the next disc, starting 3 units after the collar, which ends at 21. The map below
  // moves it along as it draws, so the discs must be handled in order, from the inside outwards.
  let x = 24;
  return (
    <View style={styles.discs} aria-hidden>
      <Svg width={240} height={38}>
        <Rect x={0} y={17} width={240} height={4} rx={2} fill={track} />
        <Rect x={16} y={12} width={5} height={14} rx={2.5} fill={textTertiary} />
        {plates.map((plate, at) => {
          // DISC pairs sizes with PLATES_KG by position, so a plate added there needs a width and
          // a height at the same place. A weight that is not found is drawn like the last,
          // smallest disc.
          const { width, height } = DISC.find((disc) => disc.kg === plate) ?? DISC.at(-1)!;
          const from = x;
          // The extra 2.5 is the space between discs. After a first disc 14 wide, the next one
          // starts at 24 + 14 + 2.5 = 40.5.
          x += width + 2.5;
          // The bar is 4 high and starts at 17, so its middle is at 19, and each disc is centred
          // on that. The tallest, at 38, just fills the drawing.
          return (
            <Rect
              key={at}
              x={from}
              y={19 - height / 2}
              width={width}
              height={height}
              rx={3.5}
              fill={accent}
            />
          );
        })}
      </Svg>
    </View>
  );
}

/** The column of names before the bars grows with the text, as far as these leave it room. */
const useNameColumn = () => ({ width: NAME * Math.min(useTextGrowth(), 1.4) });

/** The strength score, with the lifts that it is based on. */
export function StrengthScoreCard({ score, units }: { score: StrengthScore | null; units?: string | null }) {
  // Reckoned by the body's weight, the score grows with each kilo lost: who mustn't lose any sees only the lifts.
  const hasScore = !useApp().limits.mustNotLose;
  // Called before the early return, because it uses a hook and hooks must run in the same order on
  // every render.
  const column = useNameColumn();
  // A score of zero hides the card just as a missing one does. This holds even for those who would
  // see only the lifts.
  if (!score?.score || !score.lifts.length) return null;
  const unit = weightUnit(units as never);
  const level = LEVELS[score.level] ?? LEVELS.novice!;
  // Only a gain is mentioned. A loss, no change or a missing delta all become 0, and the heading
  // then has nothing on its right.
  const more = hasScore && score.delta && score.delta > 0 ? score.delta : 0;
  // The discs are drawn from e1rm in either unit system, while the number beside them comes from
  // exact and follows the user's units.
  return (
    <>
      <Heading right={more ? t('exercise.strength.more', { amount: more }) : undefined}>
        {t('exercise.strength.title')}
      </Heading>
      <InColumn>
        {hasScore && (
          <View style={styles.score}>
            <Words as="numericHuge">{figure(score.score, 0)}</Words>
            <Words as="bodyLarge" tone="secondary">
              {pick(level.es, level.en)}
            </Words>
          </View>
        )}
        {score.lifts.map(({ pattern, name, e1rm, exact }) => (
          <View key={pattern} style={styles.lift}>
            <Words style={[column, styles.exercise]}>{name}</Words>
            <Discs kg={e1rm} />
            <Words as="numeric">{`${figure(loadDisplay(exact, isImperial(units as never) ? 'imperial' : 'metric'), 0)} ${unit}`}</Words>
          </View>
        ))}
        {hasScore && (
          <Words as="bodySmall" tone="secondary">
            {score.usesBodyweight ? t('exercise.strength.relative') : t('exercise.strength.noWeight')}
          </Words>
        )}
      </InColumn>
    </>
  );
}

function Lane({ group, sets, mev, mrv, status }: MuscleVolumeRow) {
  const { accent, track } = useAccentColours();
  const { surfaceMuted, danger } = useColors();
  // The full width stands for 15 percent more than mrv, so the recommended band ends before the
  // edge. With mev 10 and mrv 20 the scale is 23: the band starts at about 43 percent and ends at
  // about 87. The floor of 1 prevents a division by zero when mrv is 0.
  const scale = 1.15 * Math.max(1, mrv);
  // The band from mev to mrv comes first and the bar of sets is laid over it. Only the status high
  // turns that bar to the danger colour. A group without a translation is shown under its own
  // name.
  return (
    <View style={styles.lane}>
      <Words style={useNameColumn()}>{tx(`exercise.muscle.${fold(group)}`, { defaultValue: group })}</Words>
      <View style={[styles.bar, { backgroundColor: surfaceMuted }]}>
        <View
          style={[
            styles.best,
            {
              left: percent(mev / scale),
              width: percent((mrv - mev) / scale),
              backgroundColor: mix(track, accent, 0.16),
            },
          ]}
        />
        <View
          style={[
            styles.done,
            { width: percent(sets / scale), backgroundColor: status === 'high' ? danger : accent },
          ]}
        />
      </View>
      <Words as="numeric" style={styles.sets}>
        {sets}
      </Words>
    </View>
  );
}

/** The sets of the last seven days for each muscle group, compared with the recommended number. */
export function WeeklyVolumeCard({ rows }: { rows: readonly MuscleVolumeRow[] }) {
  if (!rows.length) return null;
  // If at least one group is optimal, the heading says how many of the total are. With none it
  // falls back to the plain title, so nobody reads a zero.
  const fine = rows.filter(({ status }) => status === 'optimal').length;
  return (
    <>
      <Heading right={t('exercise.volume.unit')}>
        {fine ? t('exercise.volume.fine', { fine, total: rows.length }) : t('exercise.volume.title')}
      </Heading>
      <InColumn>
        {rows.map((row) => (
          <Lane key={row.group} {...row} />
        ))}
        <Words as="bodySmall" tone="secondary">
          {t('exercise.volume.why')}
        </Words>
      </InColumn>
    </>
  );
}

/**
 * The bar of sets is inset by 3 at the top and bottom of a lane 12 high, so the band stays visible
 * around it. Hidden overflow trims what sticks out: sets beyond the scale in a lane, and the end
 * of the 240 wide drawing where a row has less room for the discs.
 */
const styles = StyleSheet.create({
  score: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  lift: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 38 },
  exercise: { paddingVertical: 4 },
  discs: { flex: 1, height: 38, overflow: 'hidden' },
  lane: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 32 },
  bar: { flex: 1, height: 12, borderRadius: 6, overflow: 'hidden' },
  best: { position: 'absolute', top: 0, bottom: 0 },
  done: { position: 'absolute', top: 3, bottom: 3, left: 0, borderRadius: 3 },
  sets: { width: 28, textAlign: 'right' },
});
