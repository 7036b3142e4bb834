import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GRADE_LETTER_CHOICES, TARGET_GPA_PRESETS, TARGET_PCT_PRESETS } from '#/data/work/grades';
import { figure, fixedFigure, percentText } from '#/i18n/figure';
import { t } from '#/i18n/t';
import {
  courseAveragePct,
  gradedShare,
  gradedState,
  gradeNeeded,
  neededFor,
  pointsToLetter,
  whatIf,
} from '#/rules/work/grades';
import type { Assignment, Course } from '#/rules/work/record';
import { courseName, letterText } from '#/rules/work/words';
import { showOptionSheet } from '#/services/optionSheet';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { PillChoice } from '#/ui/choices/PillChoice';
import { InColumn } from '#/ui/screen/Screen';
import { Fold } from '#/ui/surfaces/Fold';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Strong, Words } from '#/ui/text/Words';

type Studies = { courses: readonly Course[]; assignments: readonly Assignment[] };

/** A sentence about a course. A tap on it chooses another one, if there are several. */
function CourseSentence({
  course,
  onPress,
  children,
}: {
  course: Course;
  onPress?: () => void;
  children: ReactNode;
}) {
  const { ink } = useAccentColours();
  return (
    <ScalePressable
      accessibilityLabel={`${t('study.modal.courseLabel')}: ${courseName(course)}`}
      disabled={!onPress}
      dim={0.6}
      hitSlop={4}
      onPress={onPress}
      style={styles.sentence}
    >
      {children}
      {onPress && <Icon name="chevron-down" size={16} color={ink} />}
    </ScalePressable>
  );
}

/**
 * The grade needed in the rest of a course to reach the selected percentage. If the weights of its assignments are
 * unknown, it asks for them instead.
 */
export function NeededGrade({
  courses,
  assignments,
  onWeigh,
}: Studies & { onWeigh: (assignment: Assignment) => void }) {
  const { ink } = useAccentColours();
  const graded = courses.filter(({ id }) => courseAveragePct(id, assignments) !== null);
  const [chosenId, setChosenId] = useState<string>();
  const [target, setTarget] = useState(85);
  const course = graded.find(({ id }) => id === chosenId) ?? graded[0];
  if (!course)
    return courses.length ? (
      <>
        <Heading>{t('study.need.title')}</Heading>
        <InColumn>
          <Words tone="secondary">{t('study.need.first')}</Words>
        </InColumn>
      </>
    ) : null;

  const share = gradedShare(course.id, assignments);
  const choose = () =>
    showOptionSheet({
      title: t('study.modal.courseLabel'),
      options: graded.map((one) => ({ label: courseName(one), onPress: () => setChosenId(one.id) })),
    });
  if (share === null)
    return (
      <>
        <Heading>{t('study.need.title')}</Heading>
        <InColumn>
          <View style={styles.block}>
            <CourseSentence course={course} onPress={graded.length > 1 ? choose : undefined}>
              <Words as="bodyLarge" style={styles.shrink}>
                {`${t('study.need.weigh')} `}
                <Strong color={ink}>{courseName(course)}</Strong>?
              </Words>
            </CourseSentence>
            <PrimaryButton
              variant="secondary"
              title={t('study.need.weighAction')}
              onPress={() => onWeigh(assignments.find(({ courseId }) => courseId === course.id)!)}
            />
          </View>
        </InColumn>
      </>
    );
  const average = courseAveragePct(course.id, assignments) ?? 0;
  const { needed, achievable, alreadyMet } = gradeNeeded(average, share, target);
  return (
    <>
      <Heading>{t('study.need.title')}</Heading>
      <InColumn>
        <View style={styles.block}>
          {alreadyMet ? (
            <Words as="displayMedium">{t('study.need.met')}</Words>
          ) : achievable ? (
            <BigNumber size="numericHuge" unit={t('study.need.rest')}>
              {figure(needed ?? 0, 1)}
            </BigNumber>
          ) : (
            <Words as="displayMedium">{t('study.need.lost', { target: percentText(target) })}</Words>
          )}
          <CourseSentence course={course} onPress={graded.length > 1 ? choose : undefined}>
            <Words as="bodyLarge">
              {`${t('study.need.toEnd')} `}
              <Strong color={ink}>{courseName(course)}</Strong>
              {` ${t('study.need.with')}`}
            </Words>
          </CourseSentence>
          <PillChoice
            spread
            label={t('study.need.title')}
            value={target}
            onChange={setTarget}
            options={TARGET_PCT_PRESETS.map((percent) => ({ key: percent, label: percentText(percent) }))}
          />
        </View>
      </InColumn>
    </>
  );
}

function goalWords(studies: Studies, target: number): string {
  const plan = neededFor(studies.courses, target, studies.assignments);
  if (plan.neededPct === null && plan.alreadyMet) return t('study.goal.reached');
  if (plan.alreadyMet) return t('study.goal.met');
  if (plan.neededLetter === null) {
    const isOpen = gradedState(studies.courses, studies.assignments).some(
      ({ credits, points }) => points === null && credits > 0,
    );
    return t(isOpen ? 'study.goal.lost' : 'study.goal.missed');
  }
  return t('study.goal.needs', {
    letter: letterText(plan.neededLetter),
    percent: percentText(plan.neededPct ?? 0),
  });
}

/** Forecasts the average: the grades needed for a goal, and the effect of single grades. */
export function AverageGoal({ courses, assignments }: Studies) {
  const [target, setTarget] = useState(3.5);
  const [letters, setLetters] = useState<Record<string, string>>({});
  const { ink } = useAccentColours();
  const counting = gradedState(courses, assignments).filter(({ credits }) => credits > 0);
  if (!counting.length) return null;
  const result = whatIf(courses, letters, assignments);
  const choose = (course: Course) =>
    showOptionSheet({
      title: courseName(course),
      options: [
        ...GRADE_LETTER_CHOICES.map((letter) => ({
          label: letterText(letter),
          onPress: () => setLetters((all) => ({ ...all, [course.id]: letter })),
        })),
        ...(letters[course.id]
          ? [
              {
                label: t('study.goal.asItIs'),
                icon: 'arrow-undo-outline',
                onPress: () => setLetters(({ [course.id]: _, ...others }) => others),
              },
            ]
          : []),
      ],
    });
  return (
    <Fold title={t('study.goal.title')}>
      <InColumn>
        <View style={styles.block}>
          <Words>{t('study.goal.question')}</Words>
          <PillChoice
            spread
            label={t('study.goal.question')}
            value={target}
            onChange={setTarget}
            options={TARGET_GPA_PRESETS.map((points) => ({ key: points, label: figure(points, 1) }))}
          />
          <Words as="h4" aria-live="polite">
            {goalWords({ courses, assignments }, target)}
          </Words>
          <Words as="h3" role="heading" aria-level={2} style={styles.next}>
            {t('study.goal.whatIf')}
          </Words>
          {counting.map(({ course, points }) => {
            const letter = letters[course.id] ?? (points === null ? null : pointsToLetter(points));
            return (
              <ScalePressable
                key={course.id}
                accessibilityLabel={`${courseName(course)}: ${letter ?? t('study.course.noGrade')}`}
                dim={0.6}
                onPress={() => choose(course)}
                style={styles.course}
              >
                <Words style={styles.grow}>{courseName(course)}</Words>
                <Words as="h3" color={letters[course.id] ? ink : undefined}>
                  {letter ? letterText(letter) : '—'}
                </Words>
                <Icon name="chevron-down" size={16} color={ink} />
              </ScalePressable>
            );
          })}
          {result !== null && (
            <View style={styles.result}>
              <Words as="bodyLarge">{t('study.goal.result')}</Words>
              <BigNumber size="numericHuge">{fixedFigure(result, 2)}</BigNumber>
            </View>
          )}
        </View>
      </InColumn>
    </Fold>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.sm },
  sentence: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 36 },
  shrink: { flexShrink: 1 },
  next: { marginTop: spacing.md },
  course: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 44 },
  grow: { flex: 1 },
  result: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between' },
});
