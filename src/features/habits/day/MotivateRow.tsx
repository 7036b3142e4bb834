import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { t } from '#/i18n/t';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { aiHabitMotivation } from '#/services/ai/prompts/habits';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { AIPill } from '#/ui/buttons/AIButton';
import { Inset } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useNewest } from '#/ui/useNewest';

/** Shown if the streak was broken yesterday: a tap asks the AI for some encouragement. */
export function MotivateRow({ habit, lostStreak }: { habit: Habit; lostStreak: number }) {
  const { ink } = useAccentColours();
  const { busy, ask } = useNewest();
  const [message, setMessage] = useState('');

  async function motivate() {
    const told = await ask(() => aiHabitMotivation(seedDisplayName(habit), lostStreak));
    if (told) setMessage(told.problem ? t('habits.motivate.fallback') : (told.answer ?? '').trim());
  }

  return (
    <Inset tinted style={styles.row}>
      <Icon name={message ? 'sparkles' : 'heart-outline'} size={16} color={ink} />
      <Words as="bodySmall" color={ink} style={styles.words}>
        {message || t('habits.motivate.lostStreak', { count: lostStreak })}
      </Words>
      {!message ? (
        <AIPill
          title={t(busy ? 'habits.motivate.thinking' : 'habits.motivate.cta')}
          label={t('habits.motivate.a11y')}
          onPress={busy ? undefined : () => void motivate()}
        />
      ) : null}
    </Inset>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingVertical: spacing.sm },
  words: { flex: 1 },
});
