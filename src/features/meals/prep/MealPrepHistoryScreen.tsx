/*
 * Looks back over all cooking sessions: towers for months or years, the total of meals from
 * finished sessions, those still open, and the finished ones grouped by year and then by dishes.
 * Everything is derived from one list sorted newest first, and the order of the years and of the
 * dates in a row depends on it. Only some years are drawn at first. A tap on a tower scrolls to
 * its year, and if that year isn't drawn yet, the screen draws it, waits for its layout and
 * scrolls then.
 */
import { useMemo, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { dayKey, dayOf, monthOf, parseDay, twoDigits } from '#/core/days';
import { alike } from '#/core/lists';
import { sum } from '#/core/stats';
import { fold, withinSentence } from '#/core/text';
import { figure } from '#/i18n/figure';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { monthNames, writeDate } from '#/i18n/time';
import { doneCount } from '#/rules/meals/prep';
import type { MealPrepPlan } from '#/rules/meals/record';
import { navigate } from '#/services/navigation';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Tally } from '#/ui/charts/Progress';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { Stack, type Tower, TowerNames, Towers, Worktop } from './Towers';

/** A session without a date counts as today's. */
const dayOfPrep = ({ createdAt }: MealPrepPlan) => dayOf(createdAt) ?? dayKey();
/**
 * Gives an empty string if the day can't be parsed.
 */
const dateOf = (prep: MealPrepPlan) => {
  const day = parseDay(dayOfPrep(prep));
  return day ? writeDate(day, { day: 'numeric', month: 'long' }) : '';
};
/**
 * The day is text that starts with the year, so "2025-02-09" gives "2025".
 */
const yearOf = (prep: MealPrepPlan) => dayOfPrep(prep).slice(0, 4);

/** The number of meals that needn't be cooked any more: a dish for three days counts as three. */
const mealsOf = ({ dishes }: MealPrepPlan) => sum(dishes.map(({ days }) => Math.max(1, days?.length ?? 1)));

/** Named by its dishes, because most titles are very similar. */
const nameOf = ({ title, dishes }: MealPrepPlan) =>
  dishes.length ? listed(dishes.map(({ name }, at) => (at ? withinSentence(name) : name))) : title;

/** With fewer years of data than this, there is a tower for each month instead of each year. */
const MONTHLY_BELOW = 2;

/**
 * Makes one tower for each month or year from the oldest session up to today, including those
 * without sessions, so the row has no gaps.
 */
function towersOf(preps: readonly MealPrepPlan[], today: string): Tower[] {
  const days = preps.map(dayOfPrep);
  // Days written as year, month and day sort correctly as plain text, so the first one is the
  // oldest. With no sessions, today takes its place.
  const [from = today] = [...days].sort();
  const [year, month] = [Number(from.slice(0, 4)), Number(from.slice(5, 7))];
  const [toYear, toMonth] = [Number(today.slice(0, 4)), Number(today.slice(5, 7))];
  // Compares calendar years and not elapsed time: December 2024 to January 2025 is a difference of
  // 1 and stays monthly. Two calendar years at most are therefore drawn by month, which is up to
  // 24 towers.
  const isYearly = toYear - year >= MONTHLY_BELOW;
  // Both ends are included, hence the + 1. From 2023 to 2025 there are 3 yearly keys; from
  // November 2024 to February 2025 there are 12 + 2 - 11 + 1 = 4 monthly ones.
  const keys = isYearly
    ? Array.from({ length: toYear - year + 1 }, (_, at) => String(year + at))
    : Array.from({ length: (toYear - year) * 12 + toMonth - month + 1 }, (_, at) => {
        // Months are counted from 0 at January of the first year, so that they can run past
        // December. Starting in November 2024, the third tower has index 12, which gives year 2024
        // + 1 and month 0 + 1: "2025-01".
        const index = month - 1 + at;
        return `${year + Math.floor(index / 12)}-${twoDigits((index % 12) + 1)}`;
      });
  const names = monthNames('short');
  return keys.map((key) => {
    // Sessions are matched by comparing text, so the keys above have to be written exactly as
    // `yearOf` and `monthOf` write theirs.
    const inside = preps.filter((prep) => (isYearly ? yearOf(prep) : monthOf(dayOfPrep(prep))) === key);
    // The month in the key counts from 1 and the list of names from 0. Only the last tower can be
    // fresh, and only if it contains a session that isn't done.
    return {
      key,
      name: isYearly ? key : (names[Number(key.slice(5)) - 1] ?? key),
      count: inside.length,
      isFresh: key === keys.at(-1) && inside.some(({ done }) => !done),
    };
  });
}

/** How many years are drawn at first. */
const FIRST = 2;

/** All cooking sessions: how much cooking they have saved, the current one, and the completed ones by year. */
export function MealPrepHistoryScreen() {
  const { mealPrep } = useApp();
  const isRead = useLoaded('mealPrep');
  const { modules } = useColors();
  const today = useToday();
  const { width, fontScale } = useWindowDimensions();
  const page = useRef<ScrollView>(null);
  // The top edge of each year that has been laid out. This and `wanted` are refs, because changing
  // them must not cause another render.
  const places = useRef<Record<string, number>>({});
  // The year to scroll to as soon as it has been laid out, or empty if none is waited for.
  const wanted = useRef('');
  const [shown, setShown] = useState(FIRST);
  // Sorts a copy, because sorting in place would change the list in the app state. Sessions
  // without a date compare as an empty string and go to the end.
  const preps = useMemo(
    () => [...mealPrep].sort((a, b) => (b.createdAt ?? '').localeCompare(a.createdAt ?? '')),
    [mealPrep],
  );
  const towers = useMemo(() => towersOf(preps, today), [preps, today]);
  // Only `done` counts towards the big number and the years; open sessions have a panel of their
  // own.
  const [open, done] = [preps.filter((prep) => !prep.done), preps.filter((prep) => prep.done)];
  // The set keeps the first occurrence of each year, so the years follow the order of the
  // sessions. Years with nothing finished are missing.
  const years = [...new Set(done.map(yearOf))];
  const place = { section: 'miplan', accent: modules.meals.from, title: t('mealPrep.history.title') };

  // This return has to stay below all the hooks. It also guarantees at least one session for the
  // code that follows.
  if (!preps.length)
    return (
      <Screen {...place} sun="glow">
        {isRead && (
          <EmptyState
            icon="fast-food"
            title={t('mealPrep.history.empty')}
            description={t('mealPrep.history.emptyText')}
            action={{ label: t('mealPrep.title'), onPress: () => navigate('MealPrep') }}
          />
        )}
      </Screen>
    );

  // Stops a little above the year. A year without a noted position counts as 0, the top of the
  // page.
  const goTo = (year: string) => page.current?.scrollTo({ y: (places.current[year] ?? 0) - spacing.sm });
  /** Scrolls to a year. If it isn't drawn yet, this happens as soon as it is. */
  function show(key: string) {
    // Keys are "2025-02" or "2025"; either way the list below is divided by year.
    const year = key.slice(0, 4);
    const at = years.indexOf(year);
    // With four years and two shown, the second has `at` 1 and is scrolled to at once. The fourth
    // has `at` 3, so `shown` becomes 4 and the scrolling is left to `placed`. A year that isn't in
    // the list gives -1 and also goes straight to `goTo`.
    if (at < shown) return goTo(year);
    wanted.current = year;
    setShown(at + 1);
  }
  // Runs for each layout of a year, not just the first. Emptying `wanted` before scrolling makes
  // sure that later layouts don't move the page again.
  function placed(year: string, top: number) {
    places.current[year] = top;
    if (wanted.current !== year) return;
    wanted.current = '';
    goTo(year);
  }

  return (
    <Screen
      ref={page}
      {...place}
      subtitle={t('mealPrep.history.since', { count: preps.length, year: towers[0]!.key.slice(0, 4) })}
      lower={70}
      // Larger text leaves no room beside the title.
      sun={fontScale > 1.15 ? 'glow' : { x: width - 56, y: 74, r: 15 }}
    >
      <View>
        <Towers towers={towers} onPress={show} />
        <Hill crest={<Worktop />}>
          <TowerNames towers={towers} />
          <BigNumber
            unit={t('mealPrep.history.meals', { count: sum(done.map(mealsOf)) })}
            style={styles.number}
          >
            {sum(done.map(mealsOf))}
          </BigNumber>
          <Words as="bodyLarge">{t('mealPrep.history.days', { count: done.length })}</Words>
        </Hill>
      </View>
      {open.length > 0 && (
        <Panel>
          {open.map((prep) => (
            <UnderWay key={prep.id} prep={prep} />
          ))}
        </Panel>
      )}
      {years.slice(0, shown).map((year) => (
        <Year
          key={year}
          year={year}
          preps={done.filter((prep) => yearOf(prep) === year)}
          onPlace={(top) => placed(year, top)}
        />
      ))}
      {shown < years.length && (
        <PrimaryButton
          variant="ghost"
          title={t('mealPrep.history.earlier')}
          onPress={() => setShown(years.length)}
        />
      )}
    </Screen>
  );
}

const go = ({ id }: MealPrepPlan) => navigate('MealPrepDetail', { prepId: id! });

function UnderWay({ prep }: { prep: MealPrepPlan }) {
  // A session without steps has a total of 0, and then both the note and the bar are left out.
  const [done, total] = [doneCount(prep.steps), prep.steps.length];
  return (
    <Thing
      leading={<Stack prep={prep} isFresh />}
      title={nameOf(prep)}
      note={total > 0 ? t('mealPrep.history.half', { done, count: total }) : undefined}
      onPress={() => go(prep)}
    >
      {total > 0 && <Tally done={done} total={total} height={6} style={styles.tally} />}
    </Thing>
  );
}

function Year({
  year,
  preps,
  onPlace,
}: {
  year: string;
  preps: readonly MealPrepPlan[];
  onPlace: (top: number) => void;
}) {
  // Groups by the folded name and not by title or id, so sessions with the same dishes share a
  // row.
  const groups = useMemo(() => alike(preps, (prep) => fold(nameOf(prep))), [preps]);
  // React Native reports the layout again when the position changes, so the noted top stays right
  // after a row further up has been opened.
  return (
    <View style={styles.year} onLayout={({ nativeEvent }) => onPlace(nativeEvent.layout.y)}>
      <Heading right={t('mealPrep.history.sum', { count: preps.length })}>{year}</Heading>
      <FlatPanel>
        {groups.map((group) => (
          <Sessions key={group[0]!.id} preps={group} />
        ))}
      </FlatPanel>
    </View>
  );
}

/** All sessions with the same dishes as one row. A tap shows their dates. */
function Sessions({ preps }: { preps: readonly MealPrepPlan[] }) {
  const [isOpen, setOpen] = useState(false);
  // The first entry serves as the most recent one. The screen passes the sessions sorted newest
  // first, and the grouping has to keep that order.
  const [last] = preps;
  if (!last) return null;
  const isGroup = preps.length > 1;
  // Has the same order as `preps`, because the rows below find their date by index.
  const days = preps.map(dateOf);
  const times = t('moduleHistory.times', { count: preps.length });
  // One or two dates are written out; from three on, only the latest is named. A single session
  // opens its page directly, while a group first unfolds and each of its dates then leads to a
  // session.
  return (
    <>
      <Thing
        leading={<Stack prep={last} />}
        done
        title={nameOf(last)}
        note={days.length > 2 ? t('mealPrep.history.last', { date: days[0] }) : listed(days)}
        expanded={isGroup ? isOpen : undefined}
        onPress={() => (isGroup ? setOpen(!isOpen) : go(last))}
        trailing={
          isGroup ? (
            <Words as="caption" tone="secondary">
              {times}
            </Words>
          ) : null
        }
      />
      {isOpen &&
        preps.map((prep, at) => (
          <Thing
            key={prep.id}
            leading={<View style={styles.indent} />}
            done
            title={days[at]}
            note={t('mealPrep.history.saved', { count: mealsOf(prep), meals: figure(mealsOf(prep), 0) })}
            onPress={() => go(prep)}
          />
        ))}
    </>
  );
}

const styles = StyleSheet.create({
  number: { marginTop: spacing.md },
  tally: { marginTop: spacing.sm, maxWidth: 220 },
  year: { gap: spacing.sm },
  indent: { width: 34 },
});
