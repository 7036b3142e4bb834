import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { parseDay } from '#/core/days';
import { round } from '#/core/read';
import { capitalise } from '#/core/text';
import { countWord } from '#/i18n/countWord';
import { pick } from '#/i18n/pick';
import { t, weekdays } from '#/i18n/t';
import { type Hall, isExam } from '#/rules/work/exam';
import type { Assignment, Course } from '#/rules/work/record';
import { assignmentTitle } from '#/rules/work/words';
import { onHill, radius, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { percent } from '#/ui/charts/marks';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';

// The drawing of a lecture hall. The rows are arcs around a point above the board, and a seat's position on its arc is
// an angle.

const WIDTH = 380;
const FIRST = 110;
const ROW = 16;
const SEAT = 15.8;
const AISLE = 19;
/** Half the angle of a row, and half the angle of its middle block. */
const OPEN = (46 * Math.PI) / 180;
const MIDDLE = (11 * Math.PI) / 180;
const TOP = 66;
const BELOW = 18;

const radiusOf = (row: number) => FIRST + row * ROW;

const times = <T,>(count: number, make: (at: number) => T): T[] =>
  Array.from({ length: count }, (_, at) => make(at));

/** The angles of a row's seats, in three blocks with aisles between them. */
function seatsOf(row: number): number[] {
  const r = radiusOf(row);
  const inMiddle = 2 * Math.round((MIDDLE * r) / SEAT - 0.5) + 1;
  const edge = ((inMiddle - 1) / 2) * SEAT;
  const from = (edge + AISLE) / r;
  const beside = Math.round(((OPEN - from) * r) / SEAT) + 1;
  const side = times(beside, (at) => from + (at * (OPEN - from)) / (beside - 1));
  return [
    ...side.map((angle) => -angle).reverse(),
    ...times(inMiddle, (at) => (at * SEAT - edge) / r),
    ...side,
  ];
}

const placeOf = (row: number, angle: number) => ({
  x: WIDTH / 2 + radiusOf(row) * Math.sin(angle),
  y: radiusOf(row) * Math.cos(angle) - TOP,
});

/** A seat is drawn as a short line with round ends, 11 wide and 8 high. */
function seatPath(row: number, angle: number): string {
  const { x, y } = placeOf(row, angle);
  const [dx, dy] = [1.7 * Math.cos(angle), -1.7 * Math.sin(angle)];
  return `M${round(x - dx, 1)} ${round(y - dy, 1)}L${round(x + dx, 1)} ${round(y + dy, 1)}`;
}

/** Tasks due before the exam get seats alternately at the right and the left. */
const seatFor = (row: number, at: number): number => {
  const seats = seatsOf(row);
  return seats[Math.floor(seats.length * (at % 2 ? 0.3 : 0.7))]!;
};

/** The rows of seats stand for the days until the exam. White seats are tasks due on that day; a tap opens them. */
export function Seats({
  hall,
  onAssignment,
}: {
  hall: Hall;
  onAssignment: (assignment: Assignment) => void;
}) {
  const { rows, before } = hall;
  const last = rows - 1;
  const height = radiusOf(last) + BELOW - TOP;
  const me = placeOf(last, 0);
  const white = before.map(({ assignment, row }, at) => ({ assignment, row, angle: seatFor(row, at) }));
  return (
    <View style={[styles.hall, { aspectRatio: WIDTH / height }]}>
      <Svg width="100%" height="100%" viewBox={`0 0 ${WIDTH} ${height}`} aria-hidden>
        {times(rows, (row) => (
          <Path
            key={row}
            d={seatsOf(row)
              .filter((angle) => row !== last || angle !== 0)
              .map((angle) => seatPath(row, angle))
              .join('')}
            stroke="#FFFFFF"
            strokeWidth={7.6}
            strokeLinecap="round"
            opacity={0.44 - (0.21 * row) / Math.max(1, last)}
          />
        ))}
        <Path
          d={white.map(({ row, angle }) => seatPath(row, angle)).join('') || 'M0 0'}
          stroke="#FFFFFF"
          strokeWidth={8}
          strokeLinecap="round"
        />
        <Circle cx={me.x} cy={me.y - 3} r={7} fill={onHill.now} />
        <Path d={`M${me.x - 13} ${me.y + 14}a13 9 0 0 1 26 0z`} fill={onHill.now} />
      </Svg>
      {white.map(({ assignment, row, angle }) => {
        const { x, y } = placeOf(row, angle);
        return (
          <ScalePressable
            key={assignment.id}
            accessibilityLabel={assignmentTitle(assignment)}
            onPress={() => onAssignment(assignment)}
            style={[styles.seat, { left: percent(x / WIDTH), top: percent(y / height) }]}
          />
        );
      })}
    </View>
  );
}

const lowered = (text: string) => text.charAt(0).toLowerCase() + text.slice(1);
const BEGINS_AS_EXAM = /^(examen|parcial|final|test|exam|midterm|quiz)\b/i;

/** "para el parcial de Estadística", or on its day "es el parcial de Estadística". */
function examWords({ exam, days }: Hall, course: Course | undefined): string {
  const title = assignmentTitle(exam);
  const of = course && !title.includes(course.name) ? pick(` de ${course.name}`, ` in ${course.name}`) : '';
  if (isExam(exam) && BEGINS_AS_EXAM.test(title)) {
    const name = lowered(title) + of;
    return days ? pick(`para el ${name}`, `until your ${name}`) : pick(`es el ${name}`, `is your ${name}`);
  }
  return days
    ? pick(`para «${title}»`, `until “${title}”`)
    : pick(`toca «${title}»`, `is the day of “${title}”`);
}

/** The text on the board: the time until the exam. */
export function ExamBoard({ hall, course }: { hall: Hall; course: Course | undefined }) {
  const { exam, days, before } = hall;
  const date = parseDay(exam.dueISO);
  const weekday = date ? weekdays('long')[date.getDay()] : '';
  return (
    <Board>
      <View style={styles.line}>
        {days ? (
          <BigNumber unit={t('study.hero.days', { count: days })}>{days}</BigNumber>
        ) : (
          <Words as="displayLarge">{t('common.today')}</Words>
        )}
        <Words as="h4">{`${weekday} ${date?.getDate() ?? ''}`}</Words>
      </View>
      <Words as="h3">{examWords(hall, course)}</Words>
      {before.length > 0 && (
        <Words tone="secondary">
          {capitalise(t('study.hero.before', { count: before.length, word: countWord(before.length, 'm') }))}
        </Words>
      )}
    </Board>
  );
}

/** A board with its ledge, on which two pieces of chalk lie. */
export function Board({ children }: { children: ReactNode }) {
  return (
    <View style={styles.frame}>
      <View style={styles.board}>{children}</View>
      <View style={styles.ledge} />
      <View style={[styles.chalk, { right: 65, width: 11, backgroundColor: onHill.now }]} />
      <View style={[styles.chalk, { right: 40, width: 20, backgroundColor: '#FFFFFF' }]} />
    </View>
  );
}

const TOUCH = 44;

const styles = StyleSheet.create({
  hall: { marginHorizontal: -spacing.md, marginTop: 2 },
  seat: { position: 'absolute', width: TOUCH, height: TOUCH, marginLeft: -TOUCH / 2, marginTop: -TOUCH / 2 },
  frame: { marginHorizontal: -spacing.cardPad },
  board: {
    padding: spacing.cardPad,
    paddingBottom: spacing.cardPad + 2,
    borderTopLeftRadius: radius.lg,
    borderTopRightRadius: radius.lg,
    backgroundColor: 'rgba(0,0,0,0.2)',
  },
  line: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between' },
  ledge: { height: 5, borderRadius: 3, backgroundColor: onHill.outline },
  chalk: { position: 'absolute', bottom: 5, height: 5, borderRadius: 2 },
});
