/*
 * Turns one sentence into an event or an expense and shows the result while it is written. A
 * single quick object from useQuickAdd holds the text, what was read from it and the choices made
 * by hand, and every part of the screen reads and changes that object. Story puts the sentence
 * above the week or the categories and computes, from the measured sentence and fixed heights, the
 * path of the line between them. The button names what saving will do and then calls quick.save.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { addDays, dayKey, parseDay, readClock, weekdayIndex } from '#/core/days';
import { capitalise } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t, weekdays } from '#/i18n/t';
import { eachText, whenText } from '#/rules/agenda/often';
import { goBack } from '#/services/navigation';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { DateDialog } from '#/ui/fields/DateDialog';
import { DecimalField } from '#/ui/fields/DecimalField';
import { useFrame } from '#/ui/screen/frame';
import { Foot, InColumn, Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { HOURS_WIDTH, Hours, topOf, Week } from './DayBoard';
import { Categories, Ledger, placeOf } from './MoneyBoard';
import { type End, Sentence } from './Sentence';
import { Thread } from './Thread';
import { type Kind, type QuickAdd, useQuickAdd } from './useQuickAdd';

/**
 * The accent follows the colour mode, but the hill and the main button keep the light tone in
 * both.
 */
const AMBER = { light: '#B5760F', dark: '#F0B45A' };

/**
 * Space between the sentence and the strip. Used in the styles and in the arithmetic of Story, so
 * that the line follows the layout.
 */
const GAP = 48;
/**
 * Heights of the two strips. They repeat the heights set in the styles of Week and Categories and
 * must change with them.
 */
const STRIP = { event: 58, expense: 60 };
const ABOVE_PAPER = 16;

/** The sentence, the calendar or categories below it, and a line that connects them. */
function Story({ quick }: { quick: QuickAdd }) {
  const { gutter, width: all } = useFrame();
  const margin = gutter + spacing.cardPad;
  // Width left for the sentence and the week once the margins on both sides are taken off.
  const inner = all - 2 * margin;
  // A first guess, replaced as soon as the sentence has been laid out. It changes again when the
  // text wraps to another line.
  const [height, setHeight] = useState(64);
  // Where the sentence ends, reported by Sentence. Until then no line is drawn.
  const [end, setEnd] = useState<End | null>(null);
  const { kind, day, isRead, said } = quick;
  const isElsewhere = quick.isIncome || quick.isCourse;
  const isEvent = kind === 'event';
  // Vertical positions from the top of the story. A sentence 64 high gives, for an event, top 112,
  // bottom 170 and paper 186.
  const top = height + GAP;
  const bottom = top + STRIP[kind];
  const paper = bottom + ABOVE_PAPER;
  // Horizontal middle of the chosen day or category. With an inner width of 350, weekday index 2
  // lies at 50 × 2.5 = 125. Without a day, or with a category out of sight, there is no number and
  // so no line.
  const place = isEvent ? day && (inner / 7) * (weekdayIndex(day) + 0.5) : placeOf(quick, inner + 16);
  // True when the sentence itself gave a date or an expense. A day chosen by hand isn't enough for
  // the line to be drawn.
  const isTold = isEvent ? said.event.date !== '' : said.expense !== null;
  // The event's end point moves with its hour, through the same topOf that matches the board: at
  // 9:00 it is 67 + 22 below the paper's top. For an expense it is a fixed point on the ledger.
  const to = isEvent
    ? { x: HOURS_WIDTH + 1, y: paper + topOf(readClock(quick.time) ?? 540) + 22 }
    : { x: 21, y: paper + 104 };
  // The category strip begins 8 further left than the story, so 8 is taken off its position to get
  // back to the story's coordinates. The key joins the text and the kind, so a change in either
  // mounts a new Thread instead of updating the old one.
  return (
    <View>
      <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
        <Sentence quick={quick} onEnd={setEnd} />
      </View>
      {/* Money that comes in has neither an hour nor a category, and a medicine more hours than fit here. */}
      {isElsewhere ? null : (
        <>
          <View style={styles.strip}>
            {isEvent ? <Week quick={quick} /> : <Categories quick={quick} width={inner + 16} />}
          </View>
          <View style={styles.paper}>{isEvent ? <Hours quick={quick} /> : <Ledger quick={quick} />}</View>
        </>
      )}
      {isRead && isTold && !isElsewhere && end && typeof place === 'number' ? (
        <Thread
          key={`${quick.text}${kind}`}
          width={inner + 16}
          from={{ x: end.x, y: end.y - 8 }}
          through={{ x: place - (isEvent ? 0 : 8), top, bottom }}
          paper={paper}
          to={to}
        />
      ) : null}
    </View>
  );
}

/** Today, tomorrow, the day mentioned in the sentence, or any other day. */
function DayChoice({ quick, accent }: { quick: QuickAdd; accent: string }) {
  const today = useToday();
  const [isAsking, setAsking] = useState(false);
  const tomorrow = addDays(today, 1);
  // Just such a day gets a pill of its own, named by its weekday. With today, tomorrow or no day
  // chosen there are three pills, otherwise four.
  const isOther = quick.day !== null && quick.day !== today && quick.day !== tomorrow;
  const other = isOther && quick.day ? parseDay(quick.day) : null;
  const options = [
    { key: today, label: t('common.today') },
    { key: tomorrow, label: t('common.tomorrow') },
    ...(other && quick.day
      ? [{ key: quick.day, label: capitalise(weekdays('long')[other.getDay()] ?? '') }]
      : []),
    { key: 'other', label: t('quickAdd.otherDay') },
  ];
  // The key "other" isn't a day: it opens the dialog and leaves the current day as it is until a
  // date is picked.
  return (
    <>
      <PillChoice
        options={options}
        value={quick.day ?? undefined}
        accent={accent}
        onChange={(key) => (key === 'other' ? setAsking(true) : quick.setDay(key))}
      />
      <DateDialog
        open={isAsking ? 'date' : null}
        value={parseDay(quick.day ?? today) ?? new Date()}
        accent={accent}
        onDone={(date) => {
          setAsking(false);
          // Closing the dialog without a date keeps the day that was chosen before.
          if (date) quick.setDay(dayKey(date));
        }}
      />
    </>
  );
}

/**
 * The order of the checks matters, since the first that applies gives the title. Expenses come
 * before the test for empty text because their title depends on the amount alone.
 */
function buttonOf(quick: QuickAdd, currency: string): string {
  if (quick.isBusy) return t('quickAdd.reading');
  if (quick.kind === 'expense')
    return quick.amount
      ? t('quickAdd.addAmount', { amount: fmtMoney(quick.amount, currency) })
      : t('quickAdd.add');
  if (!quick.text.trim()) return t('quickAdd.add');
  // "Salary $3,200" has no amount in euros while nobody knows the rate.
  if (quick.isIncome)
    return quick.amount
      ? t('quickAdd.addIncome', { amount: fmtMoney(quick.amount, currency) })
      : t('quickAdd.addIncomeAlone');
  if (quick.isCourse) return t('quickAdd.toMeds');
  // Several events are described together, so this comes before the titles that speak of
  // quick.event alone.
  if (quick.events.length > 1) return t('quickAdd.addTo', { day: eachText(quick.events) });
  const when = whenText(quick.event);
  // A known event that is moved is named by its title, even if it has no day. The last line tells
  // a new event with a day from one without.
  if (quick.isMoved) return t('quickAdd.moveKnown', { title: quick.event.title, when });
  return quick.day ? t('quickAdd.addTo', { day: when }) : t('quickAdd.addUndated');
}

/** Adds an event or an expense from one typed or spoken sentence. */
export function QuickAddScreen(_: ScreenProps<'QuickAdd'>) {
  // Called once here and passed down, so that the sentence, the boards, the pills and the button
  // share one state.
  const quick = useQuickAdd();
  const { isDark } = useColors();
  const { currency } = useApp().budget;
  const accent = isDark ? AMBER.dark : AMBER.light;
  const isExpense = quick.kind === 'expense';
  // Income and medicine courses leave both pills unselected and hide the choice of day. The amount
  // field appears for an expense when quick asks for it, and an expense can't be saved while its
  // amount is empty or zero.
  return (
    <Screen
      section="inicio"
      accent={accent}
      back={false}
      title={t('quickAdd.title')}
      subtitle={t('quickAdd.subtitle')}
      right={<RoundButton icon="close" label={t('common.close')} onPress={goBack} />}
      footer={
        <Foot>
          <PrimaryButton
            fullWidth
            size="lg"
            tint={AMBER.light}
            leadingIcon="checkmark"
            title={buttonOf(quick, currency)}
            loading={quick.isBusy}
            disabled={isExpense && !quick.amount}
            onPress={() => void quick.save()}
          />
        </Foot>
      }
    >
      <Hill accent={AMBER.light}>
        <Story quick={quick} />
      </Hill>
      <View style={styles.choices}>
        <PillChoice<Kind>
          accent={accent}
          value={quick.isIncome || quick.isCourse ? undefined : quick.kind}
          onChange={quick.setKind}
          options={[
            { key: 'event', label: t('quickAdd.agenda'), icon: isExpense ? 'calendar-outline' : 'calendar' },
            { key: 'expense', label: t('quickAdd.expense'), icon: isExpense ? 'wallet' : 'wallet-outline' },
          ]}
        />
        {isExpense || quick.isIncome || quick.isCourse ? null : <DayChoice quick={quick} accent={accent} />}
      </View>
      {isExpense && quick.needsAmount ? (
        <DecimalField
          label={t('quickAdd.amount')}
          prefix={currencySymbol(currency)}
          thousands
          value={quick.amount}
          onChange={quick.setAmount}
        />
      ) : null}
      {quick.isIncome ? null : (
        <InColumn>
          <Words as="bodySmall" tone="secondary">
            {t(
              quick.isCourse
                ? 'quickAdd.tipMeds'
                : isExpense
                  ? quick.amount
                    ? 'quickAdd.tipCategory'
                    : 'quickAdd.tipEvent'
                  : 'quickAdd.tipExpense',
              { amount: fmtMoney(12.5, currency) },
            )}
          </Words>
        </InColumn>
      )}
    </Screen>
  );
}

/**
 * These margins take the same constants as the positions in Story. A number written here directly
 * would shift the strip or the paper away from the line.
 */
const styles = StyleSheet.create({
  strip: { marginTop: GAP },
  paper: { marginTop: ABOVE_PAPER },
  choices: { gap: spacing.md, paddingHorizontal: 4 },
});
