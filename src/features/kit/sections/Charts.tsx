/*
 * Shows the chart components with fixed sample numbers. The arrays at the top supply most of the
 * values, with null for a day without data, while the sentences are written by hand, so a changed
 * array needs its sentence changed too. Two pieces of state make the page respond: the chosen
 * night, which sets the figure beside the first heading, and the month, which is handed to the
 * month view together with markOf.
 */
import { useState } from 'react';
import { pick } from '#/i18n/pick';
import { weekdays } from '#/i18n/t';
import { MOOD_COLOURS } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { DayBricks } from '#/ui/charts/DayBricks';
import { DayColumns } from '#/ui/charts/DayColumns';
import { BarRow, Limits } from '#/ui/charts/Limits';
import { type DayMark, Legend, MonthMarks } from '#/ui/charts/MonthMarks';
import { NeedleNote } from '#/ui/charts/Progress';
import { TrendRow } from '#/ui/charts/TrendRow';
import { WeekLine } from '#/ui/charts/WeekLine';
import { InColumn } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { Sample } from '../Sample';

/**
 * The colour function subtracts 1 from a score to index MOOD_COLOURS, so a 5 reads entry 4. Scores
 * must start at 1: a 0 would read entry -1, which is undefined, and taking its colour would throw.
 */
const MOODS = [3, 2, 3, 3, null, 2, 3, 4, 4, 3, 4, 5, 4, 4];
/**
 * Fourteen values for a chart of 31 days. The last one falls at index 13, the column named today,
 * and 31 less 14 leaves the 17 days that the sentence above the chart mentions.
 */
const SPENT = [38, 24, 56, 15, 72, 30, 22, 8, 44, 28, 53, 20, 34, 19];
/**
 * The multiplication and remainder scatter the values without randomness, so they are the same on
 * each load. They lie between 3800 and 8999: day 0 gives 3800, day 1 gives 3800 + 2719 = 6519, and
 * day 2 gives 3800 + 238 = 4038.
 */
const STEPS = Array.from({ length: 30 }, (_, day) => 3800 + ((day * 7919) % 5200));
/**
 * Two nights, 6.4 and 5.2, lie below the goal of 7, as the heading says. The last night is exactly
 * 7 and so is not below it.
 */
const SLEPT = [7.2, 6.4, null, 8.1, 7.5, 5.2, 7];

/**
 * The first rule that fits wins, so the test for day 6 must come before the one for days under 9,
 * which would otherwise take it in. Days 1 to 8 are marked, 19 to 23 are dashed, and the others
 * get null. The month plays no part, so the same days are marked in each month.
 */
const markOf = (day: string): DayMark | null => {
  // Needs a date written as YYYY-MM-DD, where the day of the month starts at index 8: "2026-06-09"
  // gives "09" and then 9.
  const at = Number(day.slice(8));
  if (at === 6) return { look: 'full', color: '#1E804F', label: pick('ovulación', 'ovulation') };
  if (at < 9) return { color: '#1E804F', label: pick('fértil', 'fertile') };
  return at > 18 && at < 24 ? { look: 'dashed', color: '#C62828' } : null;
};

/** Each chart belongs to a sentence that says what it shows. */
export function Charts() {
  // An index into both the nights and the letters. It starts at 6, the last night in the array.
  const [chosen, setChosen] = useState(6);
  // The hook runs on each render, but useState keeps only its first result; after that the month
  // changes only through onMonth.
  const [month, setMonth] = useState(useToday());
  // Rotates the weekday names so that the row starts at entry 3 and ends at entry 2. The order is
  // fixed and does not follow today's date, and the brick chart uses the same letters.
  const letters = [3, 4, 5, 6, 0, 1, 2].map((day) => weekdays('narrow')[day]);
  // Null at index 2, the night without data, in which case the heading says so in place of a
  // figure.
  const night = SLEPT[chosen];
  // Colours only the brick column at index 1, whose count of 8 is the highest and equals the
  // maximum given to the chart. The other columns pass undefined for their colour.
  const { accent } = useAccentColours();
  // The second trend row reuses the step values and puts a null wherever the index leaves 4 when
  // divided by 9, so at 4, 13 and 22, to show a line with gaps. The long column charts return
  // undefined for most names, so that just the ends and today carry one.
  return (
    <>
      <Sample
        title={pick('Días', 'Days')}
        rule={pick(
          'Columnas con su nombre. Hoy va a todo color; un día sin dato es un hueco, nunca un cero.',
          'Columns with their names. Today in full colour; a day without data is a gap, never a zero.',
        )}
      >
        <Heading right={night ? `${night} h` : pick('sin dato', 'no data')}>
          {pick('Dos noches por debajo de 7 h', 'Two nights below 7 h')}
        </Heading>
        <InColumn>
          <DayColumns
            values={SLEPT}
            names={letters}
            goal={7}
            height={76}
            onPress={setChosen}
            spokenDay={(day) => `${letters[day]} ${SLEPT[day] ?? '–'} h`}
          />
        </InColumn>
        <Heading right={pick('Van a mejor', 'Getting better')}>{pick('Tus 14 días', 'Your 14 days')}</Heading>
        <InColumn>
          <DayColumns
            values={MOODS}
            names={MOODS.map((_, day) => String(day + 1))}
            colorOf={(mood) => MOOD_COLOURS[mood - 1]!.c}
            height={44}
          />
        </InColumn>
        <Heading>{pick('El jueves fue tu mejor día', 'Thursday was your best day')}</Heading>
        <InColumn>
          <DayBricks
            days={[5, 8, 0, 3, 4, 7, 2].map((count, at) => ({
              key: String(at),
              name: letters[at]!,
              count,
              color: at === 1 ? accent : undefined,
            }))}
            most={8}
            brick={8}
          />
        </InColumn>
        <TrendRow
          title={pick('Pasos', 'Steps')}
          note={pick('14 % más', '14% more')}
          values={STEPS}
          value={8200}
          onPress={() => {}}
        />
        <TrendRow
          title={pick('Sueño', 'Sleep')}
          note={pick('estable', 'steady')}
          values={STEPS.map((step, at) => (at % 9 === 4 ? null : step))}
          value={7.3}
          unit="h"
        />
        <Heading>{pick('Este mes caminas un 14 % más', 'You walk 14% more this month')}</Heading>
        <InColumn>
          <DayColumns
            values={STEPS}
            bright={7}
            names={STEPS.map((_, day) =>
              day === 0
                ? pick('15 de abril', 'April 15')
                : day === 29
                  ? pick('hoy, 6240', 'today, 6,240')
                  : undefined,
            )}
            height={56}
          />
        </InColumn>
      </Sample>
      <Sample
        title={pick('Semanas', 'Weeks')}
        rule={pick(
          'Una línea con su meta. Solo el último valor y los extremos llevan número.',
          'A line with its goal. Only the last value and the extremes carry numbers.',
        )}
      >
        <Heading>{pick('2,6 kg menos desde marzo', '2.6 kg less since March')}</Heading>
        <InColumn>
          <WeekLine
            values={[67, 66.6, 66.7, null, 65.9, 65.4, 65.6, 64.9, 64.4]}
            goal={62}
            goalName={pick('meta, 62', 'goal, 62')}
            from={pick('marzo', 'March')}
            to={pick('hoy', 'today')}
          />
        </InColumn>
      </Sample>
      <Sample
        title={pick('Un mes', 'A month')}
        rule={pick(
          'Una marca por día. Los días previstos van a rayas.',
          'One mark per day. Predicted days are dashed.',
        )}
      >
        <MonthMarks month={month} onMonth={setMonth} markOf={markOf} onPress={() => {}} />
        <Legend
          items={[
            { label: pick('fértil', 'fertile'), color: '#1E804F' },
            { label: pick('ovulación', 'ovulation'), color: '#1E804F', look: 'full' },
            { label: pick('regla probable', 'likely period'), color: '#C62828', look: 'dashed' },
          ]}
        />
      </Sample>
      <Hill>
        <Words as="h3">{pick('Quedan 323 € para 17 días.', '€323 left for 17 days.')}</Words>
        <DayColumns
          values={SPENT}
          days={31}
          ahead={38}
          names={Array.from({ length: 31 }, (_, day) =>
            day === 0 ? '1 oct' : day === 13 ? pick('hoy', 'today') : day === 30 ? '31' : undefined,
          )}
          label={pick('Gasto por día', 'Spending by day')}
        />
      </Hill>
      <Sample
        title={pick('Límites', 'Limits')}
        rule={pick(
          'La línea vertical marca cuánto llevarías gastado hoy a ritmo parejo. Lo que pasa del límite va en rojo.',
          'The vertical line marks how much would be spent by today at an even pace. What exceeds a limit is red.',
        )}
      >
        <Heading right={<NeedleNote>{pick('hoy, 12 de 31', 'today, 12 of 31')}</NeedleNote>}>
          {pick('Queda para todo menos ocio', 'All but leisure has room')}
        </Heading>
        <Limits
          pace={12 / 31}
          items={[
            {
              key: 'a',
              name: pick('Hogar', 'Home'),
              icon: 'home',
              share: 0.93,
              left: '41 €',
              // Only this item has a handler; the other three go without. A share of 1 is the
              // whole limit, so 0.93 is still within it, while 1.1 is beyond it and goes with a
              // negative remainder. The pace of 12 / 31 is about 0.39, which puts transport, at
              // 0.35, just behind it. In the bar rows further down, share, value and note are
              // separate literals that must agree: 590 of 500 is 1.18, and 744 of 1200 is 0.62.
              onPress: () => {},
            },
            { key: 'b', name: pick('Ocio', 'Leisure'), icon: 'game-controller', share: 1.1, left: '−15 €' },
            { key: 'c', name: pick('Transporte', 'Transport'), icon: 'car', share: 0.35, left: '84 €' },
            { key: 'd', name: pick('Ropa', 'Clothes'), icon: 'shirt', share: 0, left: '1056 €' },
          ]}
        />
        <Panel>
          <BarRow
            icon="restaurant"
            title={pick('Restaurantes', 'Restaurants')}
            value="118 %"
            share={1.18}
            pace={0.45}
            note="590 / 500 €"
            rightNote={pick('90 € de más', '€90 too much')}
          />
          <BarRow
            icon="cart"
            title={pick('Supermercado', 'Groceries')}
            value="62 %"
            share={0.62}
            pace={0.45}
            next={0.1}
            note="744 / 1200 €"
            rightNote={pick('456 € libres', '€456 left')}
            onPress={() => {}}
          />
          <BarRow title={pick('Proteína', 'Protein')} value="98 / 120 g" color="#7C3AED" share={0.8} />
        </Panel>
      </Sample>
    </>
  );
}
