import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { readingOf } from '#/rules/health/lastNight';
import { checkinDeviation } from '#/rules/health/readinessCheckin';
import { energyOn } from '#/rules/mood/day';
import { moodTagsFor, toggleTag } from '#/rules/mood/tags';
import { setEnergy } from '#/state/actions/mood';
import { useApp } from '#/state/app';
import { createStored, useStored } from '#/storage/stored';
import { dimensions, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { ChoicePill } from '#/ui/choices/PillChoice';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';

/** The last day on which the question was dismissed. */
const dismissed = createStored<string>({
  key: '@gavro:checkinDismissed',
  initial: '',
  read: (value) => (typeof value === 'string' ? value : ''),
});

const ENERGY = ['🪫', '😴', '😐', '🙂', '⚡'];

/** Asks about the user's energy and possible reasons, once a day and only if a measured value is unusual. */
export function CheckIn() {
  const app = useApp();
  const { healthDaily, healthLive, mood } = app;
  const today = useToday();
  const { textSecondary } = useColors();
  const [tags, setTags] = useState<string[]>([]);
  const isDismissed = useStored(dismissed) === today;
  const isAsked = !isDismissed && energyOn(mood, today) === null;
  const deviation = isAsked ? checkinDeviation(healthDaily, readingOf(healthLive, today), today) : null;
  if (!deviation) return null;
  const question = t(`home.energy.${deviation.signal}`);
  return (
    <Panel>
      <Inset style={styles.card}>
        <View style={styles.top}>
          <Words style={styles.words}>{question}</Words>
          <ScalePressable
            accessibilityLabel={`${t('common.close')}: ${question}`}
            hitSlop={dimensions.hitSlopLarge}
            onPress={() => void dismissed.set(today)}
          >
            <Icon name="close" size={18} color={textSecondary} />
          </ScalePressable>
        </View>
        <View style={styles.pills}>
          {moodTagsFor('recovery').map((tag) => (
            <ChoicePill
              key={tag.key}
              label={pickText(tag)}
              icon={tag.icon}
              chosen={tags.includes(tag.key)}
              onPress={() => setTags(toggleTag(tags, tag.key))}
            />
          ))}
        </View>
        <Words as="eyebrow">{t('home.energy.today')}</Words>
        <View style={styles.faces}>
          {ENERGY.map((face, at) => (
            <ScalePressable
              key={face}
              accessibilityLabel={t('home.energy.level', { level: at + 1 })}
              haptic={10}
              onPress={() => setEnergy(app, at + 1, tags, today)}
              style={styles.face}
            >
              <Words as="h2">{face}</Words>
            </ScalePressable>
          ))}
        </View>
      </Inset>
    </Panel>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  top: { flexDirection: 'row', gap: spacing.md },
  words: { flex: 1 },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  faces: { flexDirection: 'row', justifyContent: 'space-between' },
  face: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
});
