import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { DayKey } from '#/core/days';
import { dayName } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { answerFor } from '#/rules/mood/answers';
import { type Standing, toSettle } from '#/rules/today/toSettle';
import { answerAbout, endAsking } from '#/state/actions/news';
import { type AppState, useAppLater } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { SwitchRow } from '#/ui/settings/SettingRow';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

type Row = Standing & { isWanted: boolean };

/** The things to ask about. What was answered stays in its place, so that a slip can be put right. */
function useRows(app: AppState, today: DayKey): { rows: readonly Row[]; end: () => void } {
  const { journal, mood, toldNews, agenda, reminders, habits, goals, savedPlans, trips, pets, children } =
    app;
  const found = useMemo(
    () =>
      toSettle(
        { journal, mood, toldNews, agenda, reminders, habits, goals, savedPlans, trips, pets, children },
        today,
      ),
    [journal, mood, toldNews, agenda, reminders, habits, goals, savedPlans, trips, pets, children, today],
  );
  const [known, setKnown] = useState(found);
  const [ended, setEnded] = useState<typeof found | null>(null);
  if (ended && found !== ended) {
    setEnded(null);
    setKnown(found);
  }
  const added = found.filter(({ title }) => !known.some((one) => one.title === title));
  if (added.length) setKnown([...known, ...added]);
  const rows = known.flatMap((one) => {
    const answer = answerFor(one.title, null, toldNews);
    const isAsked = found.some(({ title }) => title === one.title);
    return answer || isAsked ? [{ ...one, isWanted: answer?.isWanted ?? !one.isSilent }] : [];
  });
  const end = () => {
    endAsking(app);
    setEnded(found);
  };
  return { rows: ended ? [] : rows, end };
}

/** Asks after a loss what somebody still wants to be reminded of. */
export function ToSettleCard() {
  const app = useAppLater();
  const today = useToday();
  const { rows, end } = useRows(app, today);
  const { ink } = useAccentColours();
  const [isOpen, setOpen] = useState(false);
  if (!rows.length) return null;
  const row = ({ title, day, isWanted }: Row) => (
    <SwitchRow
      key={title}
      title={title}
      note={day ? dayName(day, today) : undefined}
      value={isWanted}
      onChange={(value) => answerAbout(app, title, value)}
    />
  );
  const [asked, silent] = [false, true].map((isSilent) => rows.filter((one) => one.isSilent === isSilent));
  return (
    <View style={styles.card}>
      <Panel>
        {asked!.length > 0 && (
          <Inset style={styles.question}>
            <Words as="h3">{t('today.settle.title')}</Words>
            <Words as="bodySmall" tone="secondary">
              {t('today.settle.why')}
            </Words>
          </Inset>
        )}
        {asked!.map(row)}
        {silent!.length > 0 && (
          <Thing
            icon="notifications-off-outline"
            title={t('today.settle.silent', { count: silent!.length })}
            trailing={<Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={ink} />}
            expanded={isOpen}
            onPress={() => setOpen(!isOpen)}
          />
        )}
        {isOpen && silent!.map(row)}
        {(isOpen || asked!.length > 0) && (
          <Inset>
            <PrimaryButton size="sm" variant="secondary" title={t('common.done')} onPress={end} />
          </Inset>
        )}
      </Panel>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginBottom: spacing.md },
  question: { gap: spacing.xs },
});
