import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { textOr } from '#/core/read';
import { percentText } from '#/i18n/figure';
import { t, tx } from '#/i18n/t';
import { peakEndClose, valueAffirmation } from '#/rules/habits/closing';
import type { DayCloseItem, DayCloseSummary } from '#/rules/plan/dayClose';
import type { UserProfile } from '#/rules/profile/record';
import { helpIfWorrying } from '#/services/crisisHelp';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { closeDay } from '#/state/actions/plan';
import { useApp } from '#/state/app';
import { createFlag, createStored, useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { TextField } from '#/ui/fields/TextField';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { CelebrationOverlay } from '#/ui/sheets/CelebrationOverlay';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useKept } from '#/ui/useKept';
import type { MyPlan } from './useMyPlan';

const MOST_CHARACTERS = 500;

/** Text that isn't saved yet. It is stored, so that it survives closing the sheet or the app. */
const reflection = createStored<string>({ key: 'gavro.miplan.reflection', initial: '', read: textOr });
const setText = (text: string) => void reflection.set(text);

const nameOf = (item: DayCloseItem): string =>
  item.name || t(item.kind === 'workout' ? 'miplan.close.workout' : 'miplan.close.meal');

function Items({ title, items, isDone }: { title: string; items: readonly DayCloseItem[]; isDone: boolean }) {
  const colors = useColors();
  if (!items.length) return null;
  return (
    <View style={styles.items}>
      <Words as="h4">{title}</Words>
      {items.map((item, at) => (
        <View key={at} style={styles.item}>
          <Icon
            name={isDone ? 'checkmark-circle' : 'ellipse-outline'}
            size={18}
            color={isDone ? colors.successInk : colors.textTertiary}
          />
          <Words tone="secondary" style={styles.grow}>
            {nameOf(item)}
          </Words>
        </View>
      ))}
    </View>
  );
}

/** On a day without any activity, a reminder of the user's own reasons. Otherwise a remark about how much was done. */
const moodLine = ({ mood, total, done }: DayCloseSummary, profile: UserProfile | null) =>
  total && !done.length ? valueAffirmation({ profile, missed: true }).text : tx(`miplan.close.mood.m${mood}`);

const streakInWords = (streak: number) => (streak > 0 ? t('miplan.close.days', { count: streak }) : '');

/** What was done today and what is left, as numbers and as lists. */
function Summary({ day, streak }: { day: DayCloseSummary; streak: number }) {
  const { profile, dayNow } = useApp();
  const { ink } = useAccentColours();
  return (
    <>
      <Words as="bodyLarge">{dayNow.isHard ? t('miplan.close.mood.m1') : moodLine(day, profile)}</Words>
      <View style={styles.sum}>
        <BigNumber size="numericHuge" color={ink}>
          {day.total ? percentText(day.pct) : '—'}
        </BigNumber>
        <View style={styles.grow}>
          <Words tone="secondary">
            {day.total
              ? t('miplan.close.count', { done: day.done.length, total: day.total })
              : t('miplan.close.nothing')}
          </Words>
          {streak > 0 ? <Words as="h4">{streakInWords(streak)}</Words> : null}
        </View>
      </View>
      <Items title={t('miplan.close.done')} items={day.done} isDone />
      <Items title={t('miplan.close.pending')} items={day.pending} isDone={false} />
    </>
  );
}

/** Closes the day: what was done, what is left for tomorrow, and a short text for the journal. */
export function DayCloseCard({ dayClose }: { dayClose: MyPlan['dayClose'] }) {
  const app = useApp();
  const { isClosed, streak } = dayClose;
  const [opened, setOpened] = useState<{ at: Date; day: DayCloseSummary } | null>(null);
  // If the user opens the sheet before midnight, it closes that day, even if they save after midnight.
  const { at, day } = useKept(opened) ?? { at: undefined, day: dayClose.day };
  const text = useStored(reflection);
  const { once, busy } = useOnce();
  const [isCelebrating, setCelebrating] = useState(false);
  const leave = () => setOpened(null);

  async function save(): Promise<void> {
    if (!(await closeDay(app, text, at))) {
      showToast({ tone: 'error', message: t('miplan.close.notSaved') });
      return;
    }
    setText('');
    leave();
    // Nothing is celebrated after a funeral, nor if the text suggests that the user is in danger.
    if (helpIfWorrying(text) || app.dayNow.isHard) return;
    const celebrated = createFlag(`@gavro:celebrated_dayclose_${day.date}`);
    if (await celebrated.get()) return;
    void celebrated.set(true);
    setCelebrating(true);
  }

  return (
    <>
      <Panel flat={isClosed}>
        <Thing
          icon="moon"
          title={t(isClosed ? 'miplan.close.isClosed' : 'miplan.close.row')}
          done={isClosed}
          note={[
            isClosed ? '' : t('miplan.close.rowText'),
            streak > 0 ? t('miplan.close.streak', { count: streak }) : '',
          ]
            .filter(Boolean)
            .join(' ')}
          onPress={() => setOpened({ at: new Date(), day: dayClose.day })}
        />
      </Panel>
      <BottomSheet
        visible={opened !== null}
        onClose={leave}
        title={t('miplan.close.row')}
        snapPoints={[1000]}
      >
        <View style={styles.sheet}>
          <Summary day={day} streak={streak} />
          <TextField
            multiline
            label={t('miplan.close.question')}
            placeholder={t('miplan.close.placeholder')}
            maxLength={MOST_CHARACTERS}
            value={text}
            onChangeText={setText}
          />
          <Words as="bodySmall" tone="secondary">
            {t('miplan.close.kept')}
          </Words>
          <PrimaryButton
            size="lg"
            fullWidth
            leadingIcon="moon"
            title={t('miplan.close.save')}
            loading={busy}
            onPress={() => once(save)}
          />
          {routeVisible('Journal') ? (
            <PrimaryButton
              variant="ghost"
              fullWidth
              leadingIcon="book-outline"
              title={t('miplan.close.journal')}
              onPress={() => {
                leave();
                navigate('Journal');
              }}
            />
          ) : null}
        </View>
      </BottomSheet>
      <CelebrationOverlay
        visible={isCelebrating}
        onClose={() => setCelebrating(false)}
        emoji="🌙"
        emojis={['🌙', '✨', '⭐', '🎉']}
        title={t('miplan.close.celebrate')}
        message={[peakEndClose({ total: day.total, completed: day.done.length }).text, streakInWords(streak)]
          .filter(Boolean)
          .join(' ')}
      />
    </>
  );
}

const styles = StyleSheet.create({
  grow: { flex: 1 },
  sheet: { gap: spacing.md },
  sum: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  items: { gap: spacing.xs },
  item: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 28 },
});
