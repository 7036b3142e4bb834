import { StyleSheet, View } from 'react-native';
import { MOOD_NAMES } from '#/data/mood/moods';
import { MoodDays } from '#/features/mood/day/MoodDays';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { bestMoods, moodOn } from '#/rules/mood/day';
import { wellbeingCorrelations } from '#/rules/mood/drivers';
import { navigate } from '#/services/navigation';
import { setMood } from '#/state/actions/mood';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { MoodFace } from '#/ui/people/MoodFace';
import { InColumn } from '#/ui/screen/Screen';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

/** The question of the day, until it is answered: then its stone says it. */
export function AskMood() {
  const app = useApp();
  const today = useToday();
  if (moodOn(app.mood, today)) return null;
  return (
    <Panel>
      <Inset style={styles.ask}>
        <Words as="h4">{t('wellness.ask')}</Words>
        <View role="radiogroup" aria-label={t('wellness.ask')} style={styles.faces}>
          {MOOD_NAMES.map((name, at) => (
            <ScalePressable
              key={name.es}
              role="radio"
              aria-checked={false}
              accessibilityLabel={pickText(name)}
              haptic={10}
              onPress={() => setMood(app, at + 1, today)}
            >
              <MoodFace score={at + 1} size={46} />
            </ScalePressable>
          ))}
        </View>
      </Inset>
    </Panel>
  );
}

/** The last fourteen moods; each leads to its page. */
export function MoodStrip() {
  const { mood } = useApp();
  if (!bestMoods(mood).size) return null;
  return (
    <InColumn>
      <MoodDays onDay={() => navigate('Mood', {})} />
    </InColumn>
  );
}

const SIGNS: Readonly<Record<string, string>> = {
  sleepMin: 'moon-outline',
  steps: 'walk-outline',
  activeKcal: 'flame-outline',
  restHR: 'heart-outline',
  waterCups: 'water-outline',
};

/** What is different on their better days, in a sentence each. */
export function WellbeingLinks() {
  const { healthDaily, mood, water } = useApp();
  const { available, links } = wellbeingCorrelations({ healthDaily, mood, water });
  if (!available) return null;
  return (
    <>
      <Heading note={t('wellness.linksNote')}>{t('wellness.links')}</Heading>
      <Panel plain>
        {links.map(({ driver, outcome, phrase }) => (
          <Thing key={`${driver} ${outcome}`} icon={SIGNS[driver]} title={phrase} />
        ))}
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  ask: { gap: spacing.md },
  faces: { flexDirection: 'row', justifyContent: 'space-between' },
});
