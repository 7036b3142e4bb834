import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { avoidedIn } from '#/rules/food/avoided';
import { phaseName, symptomName } from '#/rules/health/cycleForecast';
import type { PhasesSummary } from '#/rules/health/cycleSummary';
import type { CycleToday } from '#/rules/health/cycleToday';
import { failureText } from '#/services/ai/ask';
import { aiCycleAdvice, aiCyclePatterns } from '#/services/ai/prompts/mood';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Answer, type Source, Thinking } from '#/ui/talk/Talk';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHasAI } from '#/ui/useHasAI';
import { useNewest } from '#/ui/useNewest';
import { useToday } from '#/ui/useToday';

type Reading = {
  headline: string | null;
  body: string | null;
  points: readonly string[];
  /** More advice, for example about food and exercise, each with its icon. */
  more: readonly { icon: IconName; text: string | null }[];
};

/** An answer of the AI that is only asked for after a tap. Until then nothing leaves the device. */
function Asked({
  cta,
  why,
  thinking,
  sources,
  question,
}: {
  cta: string;
  why: string;
  thinking: string;
  /** The data that the answer is based on. */
  sources: readonly Source[];
  question: () => Promise<Reading | null>;
}) {
  const { ask, busy } = useNewest();
  const canAsk = useHasAI();
  const { textSecondary } = useColors();
  const [reading, setReading] = useState<Reading | null>(null);
  const start = async () => {
    const told = await ask(question);
    if (!told) return;
    if (told.answer) setReading(told.answer);
    else showToast({ tone: 'error', message: failureText(told.problem, t('cycle.ai.failed')) });
  };
  if (busy) return <Thinking>{thinking}</Thinking>;
  if (!reading && !canAsk) return null;
  if (!reading) {
    return (
      <Remark onPress={start} name={cta}>
        {why}
      </Remark>
    );
  }
  return (
    <Answer sources={sources}>
      {reading.headline ? <Words as="h3">{reading.headline}</Words> : null}
      {reading.body ? <Words as="bodyLarge">{reading.body}</Words> : null}
      {[...reading.points.map((text) => ({ icon: 'checkmark' as const, text })), ...reading.more].map(
        ({ icon, text }) =>
          text ? (
            <View key={text} style={styles.point}>
              <Icon name={icon} size={18} color={textSecondary} />
              <Words style={styles.grow}>{text}</Words>
            </View>
          ) : null,
      )}
      <Words as="bodySmall" tone="secondary">
        {t('cycle.ai.note')}
      </Words>
      <View style={styles.again}>
        <PrimaryButton
          variant="ghost"
          size="sm"
          leadingIcon="refresh"
          title={t('cycle.ai.again')}
          onPress={start}
        />
      </View>
    </Answer>
  );
}

/** Advice for today, based on the phase and what was logged. */
export function Advice({ now }: { now: CycleToday }) {
  const { cycle, avoidedFood } = useApp();
  const log = cycle.logs[useToday()];
  // The AI knows what the user can't eat, but it may make mistakes, so its answer is checked.
  const isSafe = (text: string | null) => !text || !avoidedIn(avoidedFood, text).length;
  const question = async (): Promise<Reading | null> => {
    const advice = await aiCycleAdvice({
      phase: now.phase && phaseName(now.phase),
      dayInCycle: now.day,
      flow: log?.flow && t(`cycle.log.flow.${log.flow}`),
      symptoms: log?.symptoms.map(symptomName),
      mood: log?.mood,
      energy: log?.energy && t(`cycle.log.energy.${log.energy}`),
    });
    return (
      advice && {
        headline: advice.headline,
        body: advice.body,
        points: advice.tips.filter(isSafe),
        more: [
          { icon: 'restaurant-outline', text: isSafe(advice.nourish) ? advice.nourish : null },
          { icon: 'barbell-outline', text: advice.move },
        ],
      }
    );
  };
  return (
    <Asked
      cta={t('cycle.ai.cta')}
      why={t('cycle.ai.ctaSub')}
      thinking={t('cycle.ai.loading')}
      sources={[
        { name: t('cycle.ai.read.phase'), icon: 'ellipse-outline' },
        ...(log ? [{ name: t('cycle.ai.read.today'), icon: 'heart-outline' }] : []),
      ]}
      question={question}
    />
  );
}

/** The AI's description of the symptoms that repeat in each cycle. */
export function PatternReading({ summary }: { summary: PhasesSummary }) {
  const question = async (): Promise<Reading | null> => {
    const said = await aiCyclePatterns(summary);
    return (
      said && {
        headline: said.headline,
        body: said.body,
        points: said.insights,
        more: [{ icon: 'heart-outline', text: said.selfcare }],
      }
    );
  };
  return (
    <Asked
      cta={t('cycle.patterns.cta')}
      why={t('cycle.patterns.ctaSub')}
      thinking={t('cycle.patterns.loading')}
      sources={[{ name: t('cycle.ai.read.log'), icon: 'pulse-outline' }]}
      question={question}
    />
  );
}

const styles = StyleSheet.create({
  point: { flexDirection: 'row', gap: spacing.sm, alignItems: 'flex-start' },
  grow: { flex: 1 },
  again: { alignItems: 'flex-start', marginLeft: -spacing.sm },
});
