import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { DayKey } from '#/core/days';
import { MOOD_NAMES } from '#/data/mood/moods';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import type { MoodEntry } from '#/rules/mood/record';
import { tagLabel } from '#/rules/mood/tags';
import { makePlan, PLAN_KINDS } from '#/rules/plan/saved';
import { aiMoodReflection, isWorrying } from '#/services/ai/prompts/mood';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { savePlan } from '#/state/actions/savedPlans';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Answer, Thinking } from '#/ui/talk/Talk';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useHasAI } from '#/ui/useHasAI';
import { useAiText } from '../useAiText';

const MOST_DAYS = 14;

/** The last moods in the form in which the AI gets them. */
const recentFor = (moods: readonly MoodEntry[]) =>
  moods
    .filter(({ score }) => score !== undefined)
    .sort((a, b) => (a.date < b.date ? 1 : -1))
    .slice(0, MOST_DAYS)
    .map(({ date, score, note, tags }) => ({
      date,
      score,
      mood: pickText(MOOD_NAMES[score! - 1]!),
      ...(note && { note }),
      ...(tags.length && { tags: tags.map((tag) => tagLabel(tag)) }),
    }));

/** A few sentences by the AI about the last days, stored among the saved plans. */
export function MoodReflection({ day }: { day: DayKey }) {
  const app = useApp();
  const canAsk = useHasAI();
  // After a worrying note the answer names people who can help. That is no plan to be kept.
  const [isSaved, setSaved] = useState(false);
  const { text, busy, request } = useAiText(async () => {
    const recent = recentFor(app.mood);
    const said = (await aiMoodReflection({ recent })).trim();
    if (!said) return '';
    const isPlan = !isWorrying(recent);
    setSaved(isPlan);
    if (isPlan) {
      const title = t('mood.ai.planTitle', { date: formatDate(day) });
      const sections = [{ heading: '', items: [said] }];
      savePlan(app, makePlan({ kind: PLAN_KINDS.MOOD, title, sections, source: 'ai' }));
    }
    return said;
  }, t('mood.ai.emptyMessage'));
  const reflect = () => {
    if (recentFor(app.mood).length) return request();
    showToast({ title: t('mood.ai.noDataTitle'), message: t('mood.ai.noDataMessage') });
  };
  if (busy) return <Thinking>{t('mood.ai.thinking')}</Thinking>;
  if (!text)
    return canAsk ? (
      <View>
        <Remark onPress={reflect}>{t('mood.ai.ask')}</Remark>
        <Words as="bodySmall" tone="secondary" style={styles.reads}>
          {t('mood.ai.reads')}
        </Words>
      </View>
    ) : null;
  return (
    <Answer>
      <Words as="bodyLarge">{text}</Words>
      {isSaved ? (
        <PrimaryButton
          variant="ghost"
          size="sm"
          leadingIcon="albums-outline"
          title={t('mood.ai.saved')}
          onPress={() => navigate('PlanHistory', { kind: PLAN_KINDS.MOOD })}
          style={styles.link}
        />
      ) : null}
      <PrimaryButton
        variant="secondary"
        size="sm"
        leadingIcon="refresh"
        title={t('mood.ai.again')}
        onPress={request}
        style={styles.link}
      />
    </Answer>
  );
}

const styles = StyleSheet.create({
  link: { alignSelf: 'flex-start' },
  /** Below the words of the button, beside its icon. */
  reads: { paddingHorizontal: spacing.cardPad, marginLeft: 24 + spacing.md },
});
