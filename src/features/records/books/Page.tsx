/*
 * Draws the paper pages of a record book: a row of month dividers, a cash page with two columns of
 * sums, and a log page with tally marks. The caller holds the open month and hands it down;
 * presses on a divider or an entry are only reported back through onMonth and onEntry, so the
 * components keep no state of their own. Months travel as text keys that begin with year and
 * month, which are cut with slice for titles and matched with startsWith for filtering. Rows, page
 * heads and the absolutely placed vertical lines are separate views that line up only because the
 * style sheet gives them matching measures.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { dayKey, parseDay } from '#/core/days';
import { capitalise, facts } from '#/core/text';
import { fixedFigure } from '#/i18n/figure';
import { fmtMoney } from '#/i18n/money';
import { months, t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { monthPage } from '#/rules/records/bookExport';
import { categoryOf, inOrder, lastMonths, type MonthSum } from '#/rules/records/books';
import type { RegistroBook, RegistroEntry } from '#/rules/records/record';
import { fontFamilyForWeight } from '#/theme/fonts';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { OnPaper } from '#/ui/surfaces/Paper';
import { Icon } from '#/ui/text/Icon';
import { useIsTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';

const PAPER = '#FFFEF9';
const INK = '#14231F';
const SOFT = '#4A5A55';
const RULE = '#E4DFD0';
const RED = '#E7A79C';
/**
 * These widths serve twice: for the cells with the sums and for the vertical lines beside them.
 * The lines stand 82 and 82 + 78 = 160 from the right edge, so a change here moves text and lines
 * together.
 */
const IN = 78;
const OUT = 82;

/**
 * Only the two characters after the first hyphen are read, so a whole date works as well as a
 * month key. "05" becomes 5 and then index 4. If that finds no name, the text that came in is
 * shown as it is.
 */
const monthName = (ym: string, kind: 'long' | 'short') => months(kind)[Number(ym.slice(5, 7)) - 1] ?? ym;

/** The year, if it isn't this one: a book that is seldom used would otherwise have two pages called "may". */
const otherYearOf = (ym: string) => (ym.startsWith(dayKey().slice(0, 4)) ? '' : ym.slice(0, 4));

/** "mayo", or "mayo de 2025". */
const monthTitle = (ym: string) =>
  otherYearOf(ym)
    ? writeDate(parseDay(`${ym}-01`) ?? new Date(), { month: 'long', year: 'numeric' })
    : monthName(ym, 'long');

/**
 * The last months as dividers in the book, as high as their totals. Only the highest and the last show their amount.
 */
export function Dividers({
  book,
  month,
  currency,
  onMonth,
}: {
  book: RegistroBook;
  month: string | null;
  currency: string;
  onMonth: (ym: string) => void;
}) {
  // The order of this list is the order of the tabs, and its last item is the one that keeps its
  // amount in view.
  const last = lastMonths(book);
  // With a single month, or none, there is nothing to switch between, so the row is left out.
  if (last.length < 2) return null;
  const isLog = book.type === 'log';
  // One tab that needs a second line for its year raises the base of the whole row. If just that
  // tab were raised, the heights could no longer be compared.
  const lowest = last.some(({ ym }) => otherYearOf(ym)) ? 40 : 26;
  // A cash month is measured by the size of its sum whatever the sign, so a large loss stands as
  // high as an equal gain. A log month is measured by its count.
  const worthOf = ({ sum, count }: MonthSum) => (isLog ? count : Math.abs(sum));
  // The 1 keeps the height from being divided by zero when every month is worth 0. With sums of
  // 200 and -50 this is 200, so on a base of 26 the tabs are 26 + 44 = 70 and 26 + 11 = 37 high.
  const most = Math.max(1, ...last.map(worthOf));
  // If two months are equally high, the first of them is found. If all are worth less than 1,
  // nothing matches and the result is -1, so just the last tab shows its amount.
  const highest = last.findIndex((one) => worthOf(one) === most);
  // The sign is written by hand and the amount is passed without one, so that gains get a plus
  // too. A sum of 0 also gets the plus. A log needs neither sign nor currency.
  const write = ({ sum, count }: MonthSum) =>
    isLog ? String(count) : `${sum < 0 ? '−' : '+'}${fmtMoney(Math.round(Math.abs(sum)), currency)}`;
  return (
    <OnPaper>
      <View style={styles.dividers} role="tablist">
        {last.map((one, at) => {
          // A log has no losses, so its tabs keep the colour of paper.
          const isLow = !isLog && one.sum < 0;
          // In a log the month can be null. Then no tab counts as open and all of them keep the
          // shadow at their foot.
          const isOpen = one.ym === month;
          // An empty string leaves out the text above the tab. The accessibility label still gives
          // the amount of each month, so a screen reader doesn't depend on which ones are shown.
          const told = at === highest || at === last.length - 1 ? write(one) : '';
          return (
            <ScalePressable
              key={one.ym}
              role="tab"
              aria-selected={isOpen}
              accessibilityLabel={`${monthTitle(one.ym)}, ${write(one)}`}
              haptic={8}
              onPress={() => onMonth(one.ym)}
              style={styles.divider}
            >
              {told ? (
                <Words as="caption" center lines={1} color="#FFFFFF" maxFontSizeMultiplier={1.1}>
                  {told}
                </Words>
              ) : null}
              <View
                style={[
                  styles.tab,
                  { height: lowest + (worthOf(one) / most) * 44, backgroundColor: isLow ? '#FFCBC2' : PAPER },
                ]}
              >
                {isOpen ? null : (
                  <LinearGradient colors={['rgba(70,40,10,0)', 'rgba(70,40,10,0.2)']} style={styles.shadow} />
                )}
                <Words
                  as="caption"
                  center
                  maxFontSizeMultiplier={1.1}
                  color={isLow ? '#7E1616' : INK}
                  style={isOpen && { fontFamily: fontFamilyForWeight(700) }}
                >
                  {monthName(one.ym, 'short')}
                </Words>
                {otherYearOf(one.ym) ? (
                  <Words as="caption" center maxFontSizeMultiplier={1} color={isLow ? '#7E1616' : SOFT}>
                    {otherYearOf(one.ym)}
                  </Words>
                ) : null}
              </View>
            </ScalePressable>
          );
        })}
      </View>
    </OnPaper>
  );
}

/**
 * Both kinds of page hand the whole entry back, not its id, so the caller can fill in a form from
 * it directly.
 */
type Open = { onEntry: (entry: RegistroEntry) => void };

/** A page of a cash book, with a column for incomes and one for expenses. */
export function CashPage({
  book,
  month,
  currency,
  onEntry,
}: { book: RegistroBook; month: string; currency: string } & Open) {
  // The amount carried over starts the balance below. It gets a row of its own only if it isn't 0.
  const { carried, entries } = monthPage(book, month);
  const isLarge = useIsTextLarge();
  // In large text the rows wrap: the description takes the whole width and the two sums share the
  // next line, half each. The head of the page follows the same scheme, so that its titles still
  // stand above their sums.
  const line = [styles.line, isLarge && styles.wrapping];
  // Each amount is rounded to whole cents before it is added, so that decimals such as 0.1 and 0.2
  // don't leave a tail. With 10 carried over and entries of 5.25 and -3.10 this is 1000 + 525 -
  // 310 = 1215, which gives 12.15. An entry without an amount counts as 0.
  const balance =
    entries.reduce((sum, { amount = 0 }) => sum + Math.round(amount * 100), carried * 100) / 100;
  // In large text the day column and the vertical lines disappear, and the day is written in front
  // of the category instead. A month without entries gets three ruled rows, the first with a
  // message, and still ends with the balance, which is then the amount carried over.
  return (
    <OnPaper>
      <View style={styles.page}>
        <View style={[styles.head, isLarge && styles.wrapping]}>
          <Words as="h4" color={INK} style={[styles.month, isLarge && styles.whole]}>
            {capitalise(monthTitle(month))}
          </Words>
          <Words as="caption" color={SOFT} style={[styles.into, isLarge && styles.half]}>
            {t('registros.book.into')}
          </Words>
          <Words as="caption" color={SOFT} style={[styles.out, isLarge && styles.half]}>
            {t('registros.book.out')}
          </Words>
        </View>
        {carried ? (
          <View style={line}>
            {isLarge ? null : <View style={styles.day} />}
            <Words as="h4" color={INK} lines={1} style={[styles.what, isLarge && styles.whole]}>
              {t('registros.book.carried')}
            </Words>
            <Sum amount={carried} />
          </View>
        ) : null}
        {entries.map((entry) => (
          <ScalePressable
            key={entry.id}
            accessibilityLabel={t('registros.entry.line', {
              what: [Number(entry.date.slice(8, 10)), categoryOf(entry), entry.note]
                .filter(Boolean)
                .join(', '),
              amount: `${(entry.amount ?? 0) < 0 ? '−' : '+'}${fmtMoney(Math.abs(entry.amount ?? 0), currency)}`,
            })}
            haptic={8}
            scaleTo={1}
            dim={0.6}
            onPress={() => onEntry(entry)}
            style={line}
          >
            {isLarge ? null : (
              <Words as="h4" color={INK} style={styles.day}>
                {Number(entry.date.slice(8, 10))}
              </Words>
            )}
            <View style={[styles.what, isLarge && styles.whole]}>
              <Words as="h4" color={INK} lines={1}>
                {isLarge ? `${Number(entry.date.slice(8, 10))}  ${categoryOf(entry)}` : categoryOf(entry)}
              </Words>
              {entry.note ? (
                <Words as="caption" color={SOFT} lines={1}>
                  {entry.note}
                </Words>
              ) : null}
            </View>
            <Sum amount={entry.amount ?? 0} />
          </ScalePressable>
        ))}
        {entries.length ? null : (
          <>
            <View style={styles.line}>
              <Words color={SOFT} style={styles.none}>
                {t('registros.book.empty')}
              </Words>
            </View>
            <View style={styles.line} />
            <View style={styles.line} />
          </>
        )}
        <View style={styles.balance}>
          <Words as="h4" color={INK} style={styles.below}>
            {t('registros.book.balance')}
          </Words>
          <Words as="h3" color={balance < 0 ? '#971B1B' : INK}>
            {fmtMoney(balance, currency)}
          </Words>
        </View>
        {isLarge ? null : (
          <>
            <View style={[styles.margin, styles.ofCash]} />
            <View style={[styles.column, { right: OUT }]} />
            <View style={[styles.column, { right: OUT + IN }]} />
          </>
        )}
      </View>
    </OnPaper>
  );
}

/**
 * Gives back two cells without a view around them, so they become direct children of the row and
 * take their widths from it. One of the two stays empty but keeps its place, which holds the other
 * in its column. The column shows the direction, so the sign is dropped: -12.5 is written as 12.5
 * under expenses. An amount of 0 goes under incomes.
 */
function Sum({ amount }: { amount: number }) {
  const text = fixedFigure(Math.abs(amount), 2);
  // The columns have a fixed width, so a figure of nine characters or more is set in smaller type
  // to fit on its one line.
  const as = text.length > 8 ? 'caption' : 'h4';
  const isLarge = useIsTextLarge();
  return (
    <>
      <Words as={as} lines={1} color="#0F5A34" style={[styles.into, isLarge && styles.half]}>
        {amount >= 0 ? text : ''}
      </Words>
      <Words as={as} lines={1} color={INK} style={[styles.out, isLarge && styles.half]}>
        {amount < 0 ? text : ''}
      </Words>
    </>
  );
}

/**
 * How many entries a log shows while no month is chosen.
 */
const LATEST = 5;
/**
 * Five full groups. Above this, and for 0, the row shows just the figure at its end.
 */
const MOST_STROKES = 25;

/** A page of a log. The number of people is drawn as tally marks in groups of five. */
export function LogPage({
  book,
  month,
  color,
  onEntry,
}: { book: RegistroBook; month: string | null; color: string } & Open) {
  // The list is turned round before it is cut, so that the page starts from the other end of the
  // book. The method toReversed makes a new array and leaves the one from inOrder as it was.
  const all = inOrder(book).toReversed();
  // The month key is the beginning of every date in that month, so comparing text is enough and no
  // date has to be parsed.
  const entries = month ? all.filter(({ date }) => date.startsWith(month)) : all.slice(0, LATEST);
  return (
    <OnPaper>
      <View style={styles.page}>
        <View style={styles.head}>
          <Words as="h4" color={INK} style={styles.month}>
            {month ? capitalise(monthTitle(month)) : t('registros.book.latest')}
          </Words>
          <Words as="caption" color={SOFT} style={styles.came}>
            {t('registros.book.came')}
          </Words>
        </View>
        {entries.map((entry) => {
          // A missing checklist gives 0 here, but that 0 isn't shown: the tick and the fraction
          // appear only if the list has items.
          const done = entry.checklist?.filter((item) => item.done).length ?? 0;
          // Zero people and no number are different things. 0 is written as a figure and read
          // aloud, while null becomes a dash and is left out of the label.
          const count = entry.count ?? null;
          const about = facts(entry.kind, entry.note);
          return (
            <ScalePressable
              key={entry.id}
              accessibilityLabel={[
                `${Number(entry.date.slice(8, 10))} ${monthTitle(entry.date.slice(0, 7))}`,
                about,
                count === null ? '' : `${t('registros.book.came')}: ${count}`,
              ]
                .filter(Boolean)
                .join(', ')}
              haptic={8}
              scaleTo={1}
              dim={0.6}
              onPress={() => onEntry(entry)}
              style={[styles.line, styles.meeting]}
            >
              <View style={styles.date}>
                <Words as="h4" color={INK}>
                  {Number(entry.date.slice(8, 10))}
                </Words>
                <Words as="caption" color={SOFT}>
                  {monthName(entry.date, 'short')}
                </Words>
                {otherYearOf(entry.date) ? (
                  <Words as="caption" color={SOFT}>
                    {otherYearOf(entry.date)}
                  </Words>
                ) : null}
              </View>
              <View style={styles.strokes}>
                {count && count <= MOST_STROKES ? <Strokes count={count} color={color} /> : null}
                {about ? (
                  <Words as="bodySmall" color={SOFT} lines={1}>
                    {about}
                  </Words>
                ) : null}
              </View>
              {entry.checklist?.length ? (
                <View style={styles.done}>
                  <Icon name="checkmark" size={14} color={SOFT} />
                  <Words as="bodySmall" color={SOFT}>{`${done}/${entry.checklist.length}`}</Words>
                </View>
              ) : null}
              <Words as="h3" color={INK} style={styles.count}>
                {count ?? '–'}
              </Words>
            </ScalePressable>
          );
        })}
        {entries.length ? null : (
          <View style={[styles.line, styles.meeting]}>
            <Words color={SOFT} style={styles.none}>
              {t('registros.noEntries')}
            </Words>
          </View>
        )}
        <View style={[styles.margin, styles.ofLog]} />
      </View>
    </OnPaper>
  );
}

/** Tally marks in groups of five, each drawn slightly differently. */
function Strokes({ count, color }: { count: number; color: string }) {
  // The last group may be incomplete: 7 people make two groups, one of 5 and one of 2. The count
  // must be above 0, since the drawing takes its width from the number of groups; the caller
  // checks this.
  const bundles = Math.ceil(count / 5);
  let path = '';
  for (let bundle = 0; bundle < bundles; bundle++) {
    // Each group has 26 units to itself. The second one starts at 29, with its upright strokes
    // near 29, 34, 39 and 44.
    const x = 3 + bundle * 26;
    // What remains for this group, at most 5. For 7 people it is 5 and then 2.
    const left = Math.min(5, count - bundle * 5);
    for (let at = 0; at < Math.min(4, left); at++) {
      // The shift is worked out from the positions and not at random, so the same count looks the
      // same after each render. In the first group the four strokes are shifted by 0, 1, 0.5 and
      // 0.
      const wobble = ((bundle * 3 + at * 5) % 3) * 0.5;
      // The capital M jumps to a fixed point and the small l draws from there, so the length and
      // the slant don't depend on the position. The very first stroke is "M3 3l-0.5 19". Strokes
      // start between 3 and 4.6 and run 18 or 19 down, so they end within the height of 25.
      path += `M${x + at * 5 + wobble} ${3 + ((bundle + at * 2) % 3) * 0.8}l${wobble - 0.5} ${19 - ((bundle + at) % 2)}`;
    }
    // The fifth person is the slanted stroke across the other four, which is why the loop above
    // stops at 4.
    if (left === 5) path += `M${x - 3} 19L${x + 19} 6`;
  }
  // The drawing is as high as its box, so it is never enlarged. If the row is too narrow for all
  // groups, the whole drawing shrinks and stays at the left. It is hidden from screen readers
  // because the label of the row already gives the number.
  return (
    <Svg
      width="100%"
      height={25}
      viewBox={`0 0 ${bundles * 26} 25`}
      preserveAspectRatio="xMinYMid meet"
      aria-hidden
    >
      <Path d={path} stroke={color} strokeWidth={2.2} strokeLinecap="round" fill="none" />
    </Svg>
  );
}

/**
 * Several measures depend on each other. The red margin starts at 38, the least height of the
 * head, and the grey column lines end 48 above the bottom, the least height of the balance. The
 * texts at 56 and 68 line up with the descriptions: 44 or 56 for the day plus 12 of padding. The
 * balance is raised with zIndex because the margin line comes after it and runs to the bottom. The
 * lines let presses through to the entries beneath them.
 */
const styles = StyleSheet.create({
  dividers: { flexDirection: 'row', alignItems: 'flex-end', minHeight: 92, paddingHorizontal: 14, gap: 5 },
  divider: { flex: 1, gap: 2, justifyContent: 'flex-end' },
  tab: {
    justifyContent: 'flex-end',
    paddingBottom: 5,
    overflow: 'hidden',
    borderTopLeftRadius: 8,
    borderTopRightRadius: 8,
  },
  shadow: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 9 },
  page: { overflow: 'hidden', borderRadius: 14, backgroundColor: PAPER },
  head: {
    minHeight: 38,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1.5,
    borderColor: RED,
  },
  month: { flex: 1, paddingLeft: 16 },
  line: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderColor: RULE,
  },
  meeting: { minHeight: 59 },
  day: { width: 44, paddingLeft: 16 },
  what: { flex: 1, paddingLeft: 12, paddingRight: 4 },
  into: { width: IN, textAlign: 'right', paddingRight: 10 },
  out: { width: OUT, textAlign: 'right', paddingRight: 16 },
  /** In large text both sums stand below what they are for. */
  wrapping: { flexWrap: 'wrap', paddingVertical: 6 },
  whole: { flexBasis: '100%', paddingLeft: 16 },
  half: { width: '50%' },
  none: { paddingLeft: 68 },
  balance: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: -1,
    paddingRight: 16,
    borderTopWidth: 1.5,
    borderColor: RED,
    backgroundColor: PAPER,
    zIndex: 1,
  },
  below: { flex: 1, paddingLeft: 56 },
  margin: {
    position: 'absolute',
    top: 38,
    bottom: 0,
    width: 3.5,
    borderLeftWidth: 1,
    borderRightWidth: 1,
    borderColor: RED,
    pointerEvents: 'none',
  },
  ofCash: { left: 46 },
  ofLog: { left: 56 },
  column: {
    position: 'absolute',
    top: 0,
    bottom: 48,
    width: 1,
    backgroundColor: RULE,
    pointerEvents: 'none',
  },
  came: { paddingRight: 16 },
  date: { width: 56, paddingLeft: 16 },
  strokes: { flex: 1, paddingLeft: 12 },
  done: { flexDirection: 'row', alignItems: 'center', gap: 4, marginRight: 12 },
  count: { minWidth: 28, textAlign: 'right', marginRight: 16 },
});
